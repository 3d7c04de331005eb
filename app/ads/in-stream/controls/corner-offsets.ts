import { type EdgeInsets, useSafeAreaInsets } from 'react-native-safe-area-context';
import { spacing } from '#app/components';

/** The height of a large button. */
export const CONTROLS_TOP_ROW_HEIGHT = 48;

export const controlsRowPadding = (): number => spacing.s0050;

export interface CornerOptions {
  isLandscape?: boolean;
  /** Whether the chat column takes the screen's right edge. */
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
    right: options.isLandscapeColumnChat ? 0 : insets.right,
  };
}

export function useControlsCornerOffsets(corner: 'top-left' | 'top-right', options: CornerOptions) {
  const edges = controlsEdgeInsets(useSafeAreaInsets(), options);
  const padding = controlsRowPadding();
  const top = padding + edges.top;
  return corner === 'top-left' ? { top, left: padding + edges.left } : { top, right: padding + edges.right };
}
