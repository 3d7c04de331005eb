/*
 * Connects the shelf controller to Reanimated's shared values and to the device's settings. The
 * controller is made once, in the state initializer, and reads its inputs through a ref. New
 * callbacks or settings thus reach it without a new controller, which would start with an empty
 * store and lose the open shelf.
 */
import { useState } from 'react';
import { Platform } from 'react-native';
import { Easing, ReduceMotion, type SharedValue, useSharedValue, withTiming } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { noop, useLatestRef, useReduceMotion, useScreenReaderEnabled } from '#app/platform';
import { createShelfController, type Motion, type ShelfInputs } from './shelf-controller';

const SNAP_MS = 240;

export interface StoriesShelfController extends ReturnType<typeof createShelfController> {
  /** How far the shelf is open: 0 is collapsed, 1 expanded. */
  shelfProgress: SharedValue<number>;
  /** How far a pull to refresh moves the list. */
  pullTranslate: SharedValue<number>;
}

/** The feed's stories shelf. The result is stable; select its state from `store`. */
export function useStoriesShelf(inputs: Omit<ShelfInputs, 'collapsesOnScroll'>): StoriesShelfController {
  const shelfProgress = useSharedValue(0);
  const pullTranslate = useSharedValue(0);
  const latest = useLatestRef({
    ...inputs,
    collapsesOnScroll: useScreenReaderEnabled() || Platform.OS === 'web',
    duration: useReduceMotion() ? 0 : SNAP_MS,
  });
  const [shelf] = useState(() => {
    const motionOf = (value: SharedValue<number>): Motion => ({
      set: (to) => value.set(to),
      animateTo(to, onFinished = noop) {
        // Read when an animation starts, so a changed setting applies from the next one. Reduced
        // motion is already handled by the duration of 0, hence ReduceMotion.Never.
        const { duration } = latest.current;
        const timing = { duration, easing: Easing.out(Easing.cubic), reduceMotion: ReduceMotion.Never };
        value.set(
          withTiming(to, timing, (finished) => {
            // An interrupted animation arrives here with finished false and is dropped. The
            // callback runs on the UI thread, and the controller's state lives on the JS thread,
            // so the call has to be scheduled there.
            if (finished) scheduleOnRN(onFinished);
          }),
        );
      },
    });
    const controller = createShelfController(
      motionOf(shelfProgress),
      motionOf(pullTranslate),
      () => latest.current,
    );
    return { ...controller, shelfProgress, pullTranslate };
  });
  return shelf;
}
