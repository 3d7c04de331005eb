import { type NativeScrollEvent, type NativeSyntheticEvent, Platform } from 'react-native';
import { clamp, isRightToLeft } from '#app/platform';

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

/** The offset that brings this point of the content, counted from its left edge, to the left edge of the view. */
export function offsetOfLeft(left: number, maxOffset: number): number {
  const offset = clamp(left, 0, Math.max(0, maxOffset));
  return isRightToLeft() && Platform.OS === 'web' ? offset - Math.max(0, maxOffset) : offset;
}

/**
 * The props with which a scroll view calls back at most every `throttle` milliseconds, and where it has come to rest: a
 * phone leaves out every scroll event that comes sooner, also the last one.
 */
export const throttledScroll = (
  onScroll: (event: NativeSyntheticEvent<NativeScrollEvent>) => void,
  throttle: number,
) => ({
  onScroll,
  onScrollEndDrag: onScroll,
  onMomentumScrollEnd: onScroll,
  scrollEventThrottle: throttle,
});
