import { useMemo } from 'react';
import { spacing, useTheme } from '#app/components';
import type { ComposerSurface } from '../../chat/panel';

const OVER_VIDEO_FILL = 'rgba(0, 0, 0, 0.4)';

/** The composer's colours: translucent black over the video, the theme's own on a solid background. */
export function useCorvaleComposerSurface(isOnSolid: boolean): ComposerSurface {
  const { colors, radii } = useTheme();
  const backgroundColor = isOnSolid ? colors.backgroundButtonSecondary : OVER_VIDEO_FILL;
  return useMemo(
    () => ({
      fieldSurface: { backgroundColor, borderColor: 'transparent' },
      barFill: 'transparent',
      rowInset: { paddingHorizontal: spacing.s0200, paddingTop: spacing.s0150, gap: spacing.s0100 },
      controlSurface: { backgroundColor, borderRadius: radii.rounded },
    }),
    [backgroundColor, radii],
  );
}
