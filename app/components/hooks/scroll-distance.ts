import { type NativeScrollEvent, Platform } from 'react-native';
import { isRightToLeft } from '#app/platform';

/** How far a horizontal scroll view has scrolled from its start edge, in either layout direction. */
export function distanceFromStart({
  contentOffset,
  contentSize,
  layoutMeasurement,
}: NativeScrollEvent): number {
  if (!isRightToLeft()) return contentOffset.x;
  // Right to left, a browser counts down from 0 at the start; phones count from the left edge.
  if (Platform.OS === 'web') return -contentOffset.x;
  return contentSize.width - layoutMeasurement.width - contentOffset.x;
}
