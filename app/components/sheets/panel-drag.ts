import { useCallback, useEffect, useRef, useState } from 'react';
import type { LayoutChangeEvent } from 'react-native';
import { type PanGestureActiveEvent, usePanGesture } from 'react-native-gesture-handler';
import { useDerivedValue, useSharedValue, withSpring } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { clock, useLatestRef } from '#app/platform';
import { swallowPress } from '../core/swallow-press';
import { PANEL_SPRING } from './panel-motion';

/** How far ahead a fling's velocity is projected, in seconds. */
const THROW = 0.12;
/** How long the owner has to close a sheet that was dragged away, before it springs back. */
const ANSWER_MS = 120;

type PanHandler = (event: PanGestureActiveEvent) => void;

const useVerticalPan = (enabled: boolean, onStart: PanHandler, onMove: PanHandler, onEnd: PanHandler) =>
  usePanGesture({
    enabled,
    activeOffsetY: [-8, 8],
    failOffsetX: [-16, 16],
    onActivate: onStart,
    onUpdate: onMove,
    onDeactivate: onEnd,
  });

interface PanelDragOptions {
  visible: boolean;
  canDragHeader: boolean;
  canDragBody: boolean;
  dismissOnDrag: boolean;
  /** The lowest resting offset: how many points of the panel are then below the screen's edge. */
  lowest: number;
  onDismiss: () => void;
}

/** Lets a panel be dragged by hand between its heights, and away. */
export function usePanelDrag({
  visible,
  canDragHeader,
  canDragBody,
  dismissOnDrag,
  lowest,
  onDismiss,
}: PanelDragOptions) {
  const position = useSharedValue(lowest);
  const start = useSharedValue(0);
  const size = useSharedValue(0);
  // The body ends at the screen's edge while the panel rests, and is as high as the panel while it is dragged.
  const [hidden, setHidden] = useState(lowest);

  useEffect(() => {
    if (!visible) return;
    position.set(lowest);
    setHidden(lowest);
  }, [visible, lowest, position]);

  const latest = useLatestRef({ visible, onDismiss });
  const answer = useRef<unknown>(null);
  useEffect(() => () => clock().clearTimeout(answer.current), []);
  const dismiss = useCallback(() => {
    latest.current.onDismiss();
    answer.current = clock().setTimeout(() => {
      if (!latest.current.visible) return;
      position.set(withSpring(lowest, PANEL_SPRING));
      setHidden(lowest);
    }, ANSWER_MS);
  }, [latest, position, lowest]);

  const grab = ({ translationY }: PanGestureActiveEvent) => {
    'worklet';
    start.set(position.get() - translationY);
    scheduleOnRN(setHidden, 0);
  };
  const move = ({ translationY }: PanGestureActiveEvent) => {
    'worklet';
    const to = Math.max(0, start.get() + translationY);
    position.set(dismissOnDrag || to < lowest ? to : lowest + (to - lowest) / 6);
  };
  const release = ({ velocityY }: PanGestureActiveEvent) => {
    'worklet';
    scheduleOnRN(swallowPress);
    const aim = position.get() + velocityY * THROW;
    if (dismissOnDrag && aim > (lowest + size.get()) / 2) {
      scheduleOnRN(dismiss);
      return;
    }
    const rest = aim < lowest / 2 ? 0 : lowest;
    position.set(
      withSpring(rest, { ...PANEL_SPRING, velocity: velocityY }, (finished) => {
        if (finished) scheduleOnRN(setHidden, rest);
      }),
    );
  };
  const headerGesture = useVerticalPan(visible && canDragHeader, grab, move, release);
  const bodyGesture = useVerticalPan(visible && canDragBody, grab, move, release);

  const onLayout = useCallback(
    ({ nativeEvent }: LayoutChangeEvent) => size.set(nativeEvent.layout.height),
    [size],
  );
  /** Dismissal progress: 0 at rest, 1 when the panel is off screen. */
  const away = useDerivedValue(() =>
    size.get() > lowest ? Math.max(0, (position.get() - lowest) / (size.get() - lowest)) : 0,
  );
  return { position, away, hidden, headerGesture, bodyGesture, onLayout };
}
