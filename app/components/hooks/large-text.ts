import { useWindowDimensions } from 'react-native';

/** Whether the phone's text size is so large that secondary texts must be hidden. */
export const useIsLargeText = (): boolean => useWindowDimensions().fontScale > 1.4;

export const isLargeAccessibilityText = (fontScale: number): boolean => Math.round(10 * fontScale) >= 16;

/** Whether the phone's text size is so large that labels must be hidden too. */
export const useIsLargeAccessibilityText = (): boolean =>
  isLargeAccessibilityText(useWindowDimensions().fontScale);
