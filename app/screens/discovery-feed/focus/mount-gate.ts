import { useEffect, useMemo } from 'react';
import { clock, type TimerHandle } from '#app/platform';
import type { ActiveCardStore } from './active-card';

/** The scrolling speed, in points per millisecond, from which on no players are mounted. */
const FAST_SPEED = 1.8;
const SLOW_DWELL_MS = 128;
const IDLE_MS = 120;

/** Blocks mounting players during a fling, when the active card changes many times a second. */
export function createPlayerMountSpeedGate(store: ActiveCardStore) {
  let isOpen: boolean | undefined;
  let lastOffset: number | null = null;
  let lastTime = 0;
  let slowSince: number | null = null;
  let wasSlow = true;
  let lastFrameAt = 0;
  let timer: TimerHandle | null = null;

  function setOpen(value: boolean): void {
    isOpen ??= store.getState().mountEligible;
    if (value === isOpen) return;
    isOpen = value;
    store.getState().setMountEligible(value);
  }

  function cancelTimer(): void {
    if (timer !== null) clock().clearTimeout(timer);
    timer = null;
  }

  function reopen(): void {
    cancelTimer();
    lastOffset = null;
    slowSince = null;
    wasSlow = true;
    setOpen(true);
  }

  /** Scroll events only push the time back: starting a timer for each would cost more than the event. */
  function reopenWhenIdle(waitMs: number): void {
    cancelTimer();
    timer = clock().setTimeout(() => {
      const left = IDLE_MS - (clock().now() - lastFrameAt);
      if (left > 0) reopenWhenIdle(left);
      else reopen();
    }, waitMs);
  }

  return {
    onScrollFrame(offset: number, eventTime?: number): void {
      lastFrameAt = clock().now();
      const time = eventTime ?? lastFrameAt;
      if (lastOffset !== null && time <= lastTime) return;
      const [previousOffset, previousTime] = [lastOffset, lastTime];
      lastOffset = offset;
      lastTime = time;
      if (previousOffset === null) return;
      wasSlow = Math.abs(offset - previousOffset) / (time - previousTime) < FAST_SPEED;
      if (wasSlow) {
        slowSince ??= previousTime;
        if (time - slowSince < SLOW_DWELL_MS) return;
        cancelTimer();
        setOpen(true);
      } else {
        isOpen ??= store.getState().mountEligible;
        const wasOpen = isOpen;
        slowSince = null;
        setOpen(false);
        if (wasOpen) reopenWhenIdle(IDLE_MS);
      }
    },
    /** Call this when the finger touches the list: the next scroll event begins a new measurement. */
    onGestureStart(): void {
      lastOffset = null;
      slowSince = null;
    },
    reopen,
    reopenIfAtRest(): void {
      if (wasSlow) reopen();
    },
    dispose(): void {
      cancelTimer();
      isOpen = undefined;
      store.getState().setMountEligible(true);
    },
  };
}

export type PlayerMountSpeedGate = ReturnType<typeof createPlayerMountSpeedGate>;

export function usePlayerMountSpeedGate(store: ActiveCardStore): PlayerMountSpeedGate {
  const gate = useMemo(() => createPlayerMountSpeedGate(store), [store]);
  useEffect(() => () => gate.dispose(), [gate]);
  return gate;
}
