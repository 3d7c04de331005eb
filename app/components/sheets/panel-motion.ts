import { useCallback, useEffect, useRef, useState } from 'react';
import {
  cancelAnimation,
  Easing,
  ReduceMotion,
  useSharedValue,
  type WithSpringConfig,
  withSpring,
  withTiming,
} from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { clock, useLatestRef } from '#app/platform';

// Reduced motion changes the look of the animation but not its duration: the owner waits for its end.
const reduceMotion = ReduceMotion.Never;

export const PANEL_SPRING: WithSpringConfig = {
  stiffness: 320,
  damping: 34,
  mass: 1,
  overshootClamping: true,
  // A thousandth of a point, for a panel as high as a phone.
  energyThreshold: 1e-12,
  reduceMotion,
};
const FADE_IN = { duration: 180, easing: Easing.out(Easing.quad), reduceMotion };
const SLIDE_OUT = { duration: 220, easing: Easing.bezier(0.4, 0, 1, 1), reduceMotion };
const FADE_OUT = { duration: 200, easing: Easing.in(Easing.quad), reduceMotion };

interface PanelMotionOptions {
  visible: boolean;
  /** The offset at which the panel is fully out of view. */
  closedOffset: () => number;
  /** Called when the panel has come to rest in place. */
  onOpened: () => void;
  onClosed?: () => void;
}

/**
 * Slides and fades a panel in and out; the offset is 0 when it is in place. Reports each close once, after
 * the exit animation; reopening before then cancels the report.
 */
export function usePanelMotion({ visible, closedOffset, onOpened, onClosed }: PanelMotionOptions) {
  const offset = useSharedValue(0);
  const opacity = useSharedValue(0);
  const [isRendered, setRendered] = useState(visible);
  if (visible && !isRendered) setRendered(true);
  const latest = useLatestRef({ closedOffset, onOpened, onClosed, isLeaving: isRendered && !visible });
  /** The current exit animation, and how many of its two parts have ended. */
  const leaving = useRef({ run: 0, ended: 0 });
  const wasShown = useRef(false);
  const hasLeft = useRef(false);

  const takeClosedPose = useCallback(() => {
    offset.set(latest.current.closedOffset());
    opacity.set(0);
  }, [offset, opacity, latest]);

  const leave = useCallback(() => {
    takeClosedPose();
    wasShown.current = false;
    hasLeft.current = true;
    setRendered(false);
  }, [takeClosedPose]);
  const onPartEnded = useCallback(
    (run: number) => {
      if (run === leaving.current.run && ++leaving.current.ended === 2) leave();
    },
    [leave],
  );
  // In an effect, which runs after those of the unmounted panel: they give back the focus.
  useEffect(() => {
    if (isRendered || !hasLeft.current) return;
    hasLeft.current = false;
    latest.current.onClosed?.();
  }, [isRendered, latest]);

  useEffect(() => {
    if (visible) {
      wasShown.current = true;
      takeClosedPose();
      const opened = () => latest.current.onOpened();
      const enter = () => {
        // Use the size measured since the first render.
        offset.set(latest.current.closedOffset());
        offset.set(
          withSpring(0, PANEL_SPRING, (finished) => {
            if (finished) scheduleOnRN(opened);
          }),
        );
        opacity.set(withTiming(1, FADE_IN));
      };
      // Wait a frame: the panel must be laid out before it can animate.
      let frame = clock().requestFrame(() => {
        frame = clock().requestFrame(enter);
      });
      return () => clock().cancelFrame(frame);
    }
    if (!wasShown.current) return;
    const run = leaving.current.run + 1;
    leaving.current = { run, ended: 0 };
    const onEnd = (finished?: boolean) => {
      'worklet';
      if (finished) scheduleOnRN(onPartEnded, run);
    };
    offset.set(withTiming(latest.current.closedOffset(), SLIDE_OUT, onEnd));
    opacity.set(withTiming(0, FADE_OUT, onEnd));
    return () => {
      leaving.current = { run: run + 1, ended: 0 };
      cancelAnimation(offset);
      cancelAnimation(opacity);
    };
  }, [visible, offset, opacity, latest, takeClosedPose, onPartEnded]);

  // A hidden `Activity` stops the animation. When it shows again, the panel has left.
  useEffect(
    () => () => {
      if (latest.current.isLeaving) leave();
    },
    [latest, leave],
  );

  return { offset, opacity, isRendered };
}
