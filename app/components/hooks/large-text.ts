import { PixelRatio, useWindowDimensions } from 'react-native';

/** Secondary texts give way. Read at each drawing; the phone draws the whole screen again when it changes. */
export const useIsLargeText = (): boolean => PixelRatio.getFontScale() > 1.4;

export const isLargeAccessibilityText = (fontScale: number): boolean => Math.round(10 * fontScale) >= 16;

/** The phone's text is so large that labels must give way too. */
export const useIsLargeAccessibilityText = (): boolean =>
  isLargeAccessibilityText(useWindowDimensions().fontScale);
