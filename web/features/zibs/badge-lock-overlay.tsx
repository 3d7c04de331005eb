import { useMemo } from 'react';
import { SourceIconHeart, SourceIconLock, SourceIconZibs } from '#web/core-ui/icons';
import { LayoutBox } from '#web/core-ui/layout';
import type { ValueOf } from '#web/core-ui/theme';

export const BadgeLockIcon = { LOCK: 0, ZIBS: 1, FOLLOW: 2 } as const;
export type BadgeLockIcon = ValueOf<typeof BadgeLockIcon>;

export const BADGE_BUTTON_LOCK_SELECTOR = 'badge-button-lock';

const GLYPHS = {
  [BadgeLockIcon.LOCK]: SourceIconLock,
  [BadgeLockIcon.ZIBS]: SourceIconZibs,
  [BadgeLockIcon.FOLLOW]: SourceIconHeart,
};

/** Marks a locked badge with what unlocks it, in the bottom corner of its positioned parent. */
export function BadgeLockOverlay({ lockIcon, className }: { lockIcon: BadgeLockIcon; className?: string }) {
  const glyph = useMemo(() => {
    const Glyph = GLYPHS[lockIcon];
    return <Glyph size={10} />;
  }, [lockIcon]);
  return (
    <LayoutBox
      className={className}
      data-test-selector={BADGE_BUTTON_LOCK_SELECTOR}
      display="inline-flex"
      alignItems="center"
      justifyContent="center"
      position="absolute"
      attachBottom
      attachRight
      zIndex="above"
      padding={0.25}
      background="overlay"
      color="overlay"
      borderRadius="small"
    >
      {glyph}
    </LayoutBox>
  );
}
