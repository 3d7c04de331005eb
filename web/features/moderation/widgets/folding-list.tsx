/*
 * Shows a widget's children in a labelled group of limited height, with a button below when they
 * need more room, and supplies the muted line that widgets show in place of an empty list. A
 * resize observer decides whether the list is long, the viewer's click whether it is unfolded.
 */
import { type ReactNode, useState } from 'react';
import { Button } from '#web/core-ui/buttons';
import { LayoutBox, TextElement } from '#web/core-ui/layout';
import { formatMessage, useResizeObserver } from '#web/platform';

const OWNER = { _: 'FoldingList' };

/**
 * Serves both as the cap on the outer box and as the limit for the measured height. The two must
 * agree, or a cut list could lack its button.
 */
const FOLDED_HEIGHT = 300;
const FADE = 'linear-gradient(#000 80%, transparent)';

/**
 * A widget's list. A long one is cut until the viewer unfolds it: so it doesn't push the other widgets away, nor catch the
 * page's scrolling.
 */
export function FoldingList({ label, children }: { label: string; children: ReactNode }) {
  const [isLong, setIsLong] = useState(false);
  const [isUnfolded, setIsUnfolded] = useState(false);
  // Watches the inner box, which has no cap, so it reports the full height even while the outer
  // box cuts the list: 450 counts as long, exactly 300 doesn't.
  const measure = useResizeObserver(({ contentRect }) => setIsLong(contentRect.height > FOLDED_HEIGHT));
  // An unfolded list is still long, so it keeps its button and loses just the fade.
  const isCut = isLong && !isUnfolded;
  return (
    <>
      <LayoutBox
        role="group"
        aria-label={label}
        maxHeight={isUnfolded ? undefined : FOLDED_HEIGHT}
        overflow="hidden"
        style={isCut ? { maskImage: FADE } : undefined}
      >
        <LayoutBox ref={measure} display="flex" flexDirection="column" gap={1}>
          {children}
        </LayoutBox>
      </LayoutBox>
      {isLong && (
        <Button
          variant="text"
          fullWidth
          aria-expanded={isUnfolded}
          onClick={() => setIsUnfolded(!isUnfolded)}
        >
          {isUnfolded ? formatMessage('Show less', OWNER) : formatMessage('Show more', OWNER)}
        </Button>
      )}
    </>
  );
}

export const EmptyNote = ({ children }: { children: string }) => (
  <TextElement color="alt-2">{children}</TextElement>
);
