import { useWindowDimensions } from 'react-native';

export const isLargeAccessibilityText = (fontScale: number): boolean => Math.round(10 * fontScale) >= 16;

/** The phone's text is so large that labels must give way. */
export const useIsLargeAccessibilityText = (): boolean =>
  isLargeAccessibilityText(useWindowDimensions().fontScale);
