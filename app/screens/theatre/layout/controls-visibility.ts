import { useEffect, useMemo, useState } from 'react';
import { clock, type TimerHandle, useScreenReaderEnabled } from '#app/platform';
import { type TheatreStage, useTheatreSelector, useTheatreStoreApi } from '#app/theatre-session';
import type { ControlsVisibility } from '../contracts';

export const CORVALE_CONTROLS_TIMEOUT_MS = 3000;
export const DEFAULT_CONTROLS_TIMEOUT_MS = 5000;
/** A player can take this long to say that it has only stopped by itself, as to load again. */
const CERTAIN_PAUSE_MS = 600;

export const resolveControlsTimeoutMs = (stage: TheatreStage): number =>
  stage === 'corvale' ? CORVALE_CONTROLS_TIMEOUT_MS : DEFAULT_CONTROLS_TIMEOUT_MS;

/**
 * Shows the controls and auto-hides them after inactivity. They stay while the stream is paused or a screen
 * reader is on, and if an assistive service has shown them: phones don't tell whether voice control or a switch is on.
 */
export function useControlsVisibility({
  stage = 'classic',
  isCompact,
}: {
  stage?: TheatreStage;
  isCompact: boolean;
}): ControlsVisibility {
  const store = useTheatreStoreApi();
  const active = useTheatreSelector((state) => state.controlsVisible);
  const isPaused = useTheatreSelector((state) => !state.isPlaying);
  const isPinned = useScreenReaderEnabled() || isPaused;
  const timeoutMs = resolveControlsTimeoutMs(stage);

  const [countdown] = useState(() => {
    let timer: TimerHandle | null = null;
    let durationMs = 0;
    let staysShown = false;
    const checks = new Set<() => boolean>();
    function stop(): void {
      if (timer !== null) clock().clearTimeout(timer);
      timer = null;
    }
    function start(ms: number): void {
      stop();
      durationMs = ms;
      timer = clock().setTimeout(() => {
        timer = null;
        if (staysShown || [...checks].some((isInUse) => isInUse())) start(ms);
        else store.getState().setControlsVisible(false);
      }, ms);
    }
    return {
      start,
      stop,
      setStaysShown(next: boolean) {
        staysShown = next;
      },
      keepWhile(isInUse: () => boolean) {
        checks.add(isInUse);
        return () => void checks.delete(isInUse);
      },
      restart() {
        if (timer !== null) start(durationMs);
      },
    };
  });
  useEffect(() => {
    if (!active || isPinned) return;
    countdown.start(timeoutMs);
    return countdown.stop;
  }, [active, isPinned, timeoutMs, countdown]);

  useEffect(() => {
    const { controlsVisible, setControlsVisible } = store.getState();
    if (!isPaused || controlsVisible) return;
    // Without "Play", a stream that a call or the lock screen has paused looks as if it hung.
    const timer = clock().setTimeout(() => setControlsVisible(true), CERTAIN_PAUSE_MS);
    return () => clock().clearTimeout(timer);
  }, [isPaused, store]);

  return useMemo(() => {
    const set = (isVisible: boolean) => store.getState().setControlsVisible(isVisible);
    return {
      active,
      visible: active && !isCompact,
      show() {
        countdown.setStaysShown(false);
        set(true);
        countdown.restart();
      },
      hide: () => set(false),
      // From what is rendered: the second of two taps that a late phone delivers at once would undo the first.
      toggle(isAssisted = false) {
        countdown.setStaysShown(isAssisted && !active);
        set(!active);
      },
      registerInteraction: countdown.restart,
      keepWhile: countdown.keepWhile,
    };
  }, [store, active, isCompact, countdown]);
}
