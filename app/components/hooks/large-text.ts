import { PixelRatio, useWindowDimensions } from 'react-native';

/**
 * Whether the phone's text size is so large that secondary texts must be hidden. Read on each render: the phone
 * re-renders the screen when the setting changes.
 */
export const useIsLargeText = (): boolean => PixelRatio.getFontScale() > 1.4;

export const isLargeAccessibilityText = (fontScale: number): boolean => Math.round(10 * fontScale) >= 16;

/** Whether the phone's text size is so large that labels must be hidden too. */
export const useIsLargeAccessibilityText = (): boolean =>
  isLargeAccessibilityText(useWindowDimensions().fontScale);
