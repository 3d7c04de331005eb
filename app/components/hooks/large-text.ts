import { useWindowDimensions } from 'react-native';

/** Whether the phone's text size is so large that secondary texts must be hidden. */
export const useIsLargeText = (): boolean => useWindowDimensions().fontScale > 1.4;

/** In points. Rows are made for its width with ordinary text. */
const NARROWEST_PHONE = 320;

/**
 * Whether two buttons, or a button and a text, are too much for one row. Narrow phones reach that before large text.
 * `neededWidth` is the phone's, in points, with ordinary text.
 */
export function useIsRowTight(neededWidth = NARROWEST_PHONE): boolean {
  const { width, height, fontScale } = useWindowDimensions();
  return useIsLargeText() || Math.min(width, height) < neededWidth * fontScale;
}

export const isLargeAccessibilityText = (fontScale: number): boolean => Math.round(10 * fontScale) >= 16;

/** Whether the phone's text size is so large that labels must be hidden too. */
export const useIsLargeAccessibilityText = (): boolean =>
  isLargeAccessibilityText(useWindowDimensions().fontScale);
