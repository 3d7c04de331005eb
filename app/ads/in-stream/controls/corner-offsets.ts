import { type EdgeInsets, useSafeAreaInsets } from 'react-native-safe-area-context';
import { spacing } from '#app/components';
import { isRightToLeft } from '#app/platform';

/** The height of a large button. */
export const CONTROLS_TOP_ROW_HEIGHT = 48;

export const controlsRowPadding = (): number => spacing.s0050;

export interface CornerOptions {
  isLandscape?: boolean;
  /** Whether the video lies beside the chat column, where the stage keeps it clear of the insets at its sides. */
  isLandscapeColumnChat?: boolean;
  hasBandBelow?: boolean;
}

const NO_INSETS: EdgeInsets = { top: 0, bottom: 0, left: 0, right: 0 };

/** How far the controls keep from the video's edges, where those are the screen's. */
export function controlsEdgeInsets(insets: EdgeInsets, options: CornerOptions): EdgeInsets {
  if (!options.isLandscape) return NO_INSETS;
  return {
    ...insets,
    bottom: options.hasBandBelow ? 0 : insets.bottom,
    ...(options.isLandscapeColumnChat && { left: 0, right: 0 }),
  };
}

/** The place of a button in a corner. In Arabic the corners change sides, as those of the player's other controls do. */
export function useControlsCornerOffsets(corner: 'top-left' | 'top-right', options: CornerOptions) {
  const edges = controlsEdgeInsets(useSafeAreaInsets(), options);
  const padding = controlsRowPadding();
  const top = padding + edges.top;
  const isLeft = (corner === 'top-left') !== isRightToLeft();
  return isLeft ? { top, left: padding + edges.left } : { top, right: padding + edges.right };
}
