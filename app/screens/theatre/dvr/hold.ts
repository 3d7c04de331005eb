import { useEffect, useMemo, useState } from 'react';
import { usePanGesture } from 'react-native-gesture-handler';
import { hapticSelection, useLatestRef } from '#app/platform';
import { useMaybeTheatreSelector, useMaybeTheatreStoreApi } from '#app/theatre-session';
import { DVR_HOLD_RATE } from './gap';

/** How long a finger stays down before the hold begins. */
export const DVR_HOLD_ACTIVATE_MS = 500;
/** Releasing further down than this locks the speed. */
export const DVR_HOLD_LOCK_PULL_PX = 60;

export const pullTogglesLock = (pull: number): boolean => pull > DVR_HOLD_LOCK_PULL_PX;

/** True during a rewind scrub. Other gestures on the video read it mid-touch and yield. */
export const dvrScrubGesture = { active: false };

export interface DvrHoldHandlers {
  enabled: boolean;
  onHoldStart(): void;
  onHoldPull(translationY: number): void;
  onHoldEnd(translationY: number, canceled: boolean): void;
}

/** Handlers for hold-to-speed on a rewound video. Pulling down locks the speed after release. */
export function useDvrHoldHandlers({
  lockable,
  onHoldStart,
}: {
  lockable: boolean;
  onHoldStart?: () => void;
}): DvrHoldHandlers {
  const store = useMaybeTheatreStoreApi();
  const enabled = useMaybeTheatreSelector((state) => state.dvrContent !== null, false);
  const latest = useLatestRef(onHoldStart);
  return useMemo(
    () => ({
      enabled,
      onHoldStart() {
        const theatre = store?.getState();
        if (!theatre) return;
        theatre.setDvrHoldPullArmed(false);
        theatre.setDvrHoldBoost(true);
        hapticSelection();
        latest.current?.();
      },
      onHoldPull(translationY) {
        const theatre = store?.getState();
        const isArmed = pullTogglesLock(translationY);
        if (!theatre || !lockable || isArmed === theatre.dvrHoldPullArmed) return;
        theatre.setDvrHoldPullArmed(isArmed);
        if (isArmed) hapticSelection();
      },
      onHoldEnd(translationY, canceled) {
        const theatre = store?.getState();
        if (!theatre) return;
        theatre.setDvrHoldPullArmed(false);
        theatre.setDvrHoldBoost(false);
        if (!lockable || canceled || !theatre.dvrContent || !pullTogglesLock(translationY)) return;
        theatre.setDvrPlaybackRate(theatre.dvrPlaybackRate === DVR_HOLD_RATE ? 1 : DVR_HOLD_RATE);
      },
    }),
    [store, enabled, lockable, latest],
  );
}

/** The hold gesture for the layer that takes the taps on the video. Without handlers it does nothing. */
export function useDvrHoldGesture(handlers: DvrHoldHandlers | undefined, testID: string) {
  const latest = useLatestRef(handlers);
  const [hold] = useState(() => {
    // A hold keeps the handlers that it began with.
    let active: DvrHoldHandlers | undefined;
    return {
      start() {
        active = latest.current;
        if (!active) return;
        dvrScrubGesture.active = true;
        active.onHoldStart();
      },
      pull: ({ translationY }: { translationY: number }) => active?.onHoldPull(translationY),
      end(translationY: number, canceled: boolean) {
        const ended = active;
        if (!ended) return;
        active = undefined;
        dvrScrubGesture.active = false;
        ended.onHoldEnd(translationY, canceled);
      },
    };
  });
  useEffect(() => () => hold.end(0, true), [hold]);
  return usePanGesture({
    testID,
    enabled: handlers?.enabled ?? false,
    disableReanimated: true,
    activateAfterLongPress: DVR_HOLD_ACTIVATE_MS,
    onActivate: hold.start,
    onUpdate: hold.pull,
    onDeactivate: ({ translationY, canceled }) => hold.end(translationY, canceled),
    onFinalize: ({ canceled }) => hold.end(0, canceled),
  });
}
