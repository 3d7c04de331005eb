import { type SharedValue, useAnimatedStyle } from 'react-native-reanimated';
import { isRightToLeft } from '#app/platform';

export const RING_SIZE = 72;
export const COLLAPSED_ICON_COUNT = 4;
export const AVATAR_COLLAPSED_SCALE = 0.375;
export const COLLAPSED_ICONS_EXPANDED_SCALE = 2.8;
/** The distance from one avatar of the shelf to the next. */
export const AVATAR_STACK_STEP = 82;
/** By how much the fourth avatar's way to the stack is shorter than the chrome's width. */
export const SHELF_DRIFT_INSET = 330;

export const shelfMorphTranslateY = (shelfHeight: number): number => 0.75 * shelfHeight;
export const collapsedIconsMorphTranslateY = (shelfHeight: number): number => 0.8 * shelfHeight;

/** How far the avatar at a position travels sideways to the stack. */
export const itemDriftX = (position: number, last: number, drift: number, step: number): number =>
  drift + (last - position) * step;

export interface ShelfMorph {
  /** How far the shelf is open, from 0 to 1. */
  shelfProgress: SharedValue<number>;
  restAtProgress: 0 | 1;
  /** How far the element moves towards the row's end. */
  driftX: number;
  translateY: number;
  scale: number;
  /** The shelf's scroll position, so that a scrolled shelf collapses onto the same spot. */
  scrollX?: SharedValue<number>;
}

/** The animated style that carries an avatar between the shelf and the collapsed stack. */
export function useShelfMorphTransform({
  shelfProgress,
  restAtProgress,
  driftX,
  translateY,
  scale,
  scrollX,
}: ShelfMorph) {
  const direction = isRightToLeft() ? -1 : 1;
  return useAnimatedStyle(() => {
    const progress = Math.min(Math.max(shelfProgress.get(), 0), 1);
    const fraction = Math.abs(progress - restAtProgress);
    return {
      transform: [
        { translateX: direction * fraction * (driftX + (scrollX?.get() ?? 0)) },
        { translateY: fraction * translateY },
        { scale: 1 + fraction * (scale - 1) },
      ],
    };
  });
}
