import { useEffect, useLayoutEffect, useRef, useState } from 'react';
import { Dimensions, useWindowDimensions } from 'react-native';
import { clock } from '#app/platform';
import type { TheatreLayoutMode } from '#app/theatre-session';

/**
 * On rotation, the host's signal, the window and the screen change one after another. The hooks below bridge
 * that gap, for at most this long.
 */
const SETTLE_MS = 1000;

interface Signals {
  isPortrait: boolean;
  viewportPortrait: boolean;
}

/** State that each render advances by a pure step; returning the same object means no change. */
function useStepped<Value>(initial: () => Value, step: (value: Value) => Value) {
  const [value, setValue] = useState(initial);
  const next = step(value);
  if (next !== value) setValue(next);
  return [next, setValue] as const;
}

/** Calls `end` a while after `run` starts. A new `run` restarts the timer; null means no run. */
function useSettling(run: unknown, end: () => void): void {
  // biome-ignore lint/correctness/useExhaustiveDependencies: only a new run restarts the timer; `end` just sets state
  useEffect(() => {
    if (run === null) return;
    const timer = clock().setTimeout(end, SETTLE_MS);
    return () => clock().clearTimeout(timer);
  }, [run]);
}

interface Rotation {
  signalPortrait: boolean;
  inFlight: boolean;
  sequence: number;
}

/** True while the host's orientation has changed and the window hasn't followed yet. */
export function useRotationInFlight({ isPortrait, viewportPortrait }: Signals): boolean {
  const [rotation, setRotation] = useStepped<Rotation>(
    () => ({ signalPortrait: isPortrait, inFlight: false, sequence: 0 }),
    (last) => {
      const hasLanded = isPortrait === viewportPortrait;
      if (isPortrait !== last.signalPortrait) {
        return {
          signalPortrait: isPortrait,
          inFlight: !hasLanded,
          sequence: hasLanded ? last.sequence : last.sequence + 1,
        };
      }
      return last.inFlight && hasLanded ? { ...last, inFlight: false } : last;
    },
  );
  useSettling(rotation.inFlight ? rotation.sequence : null, () =>
    setRotation((last) => ({ ...last, inFlight: false })),
  );
  return rotation.inFlight;
}

interface Handoff {
  viewportPortrait: boolean;
  phase: 'idle' | 'pending' | 'suppressing';
  sequence: number;
}

const isScreenPortrait = () => {
  const { width, height } = Dimensions.get('screen');
  return height >= width;
};

/**
 * True while the window and the screen have turned to landscape, and the host still says portrait. A wide window on an
 * upright screen, as in split screen, is no rotation: its handoff stays "pending".
 */
export function usePortraitToLandscapeHandoff({ isPortrait, viewportPortrait }: Signals): boolean {
  // Re-render when the screen may have rotated.
  useWindowDimensions();
  const agrees = viewportPortrait === isScreenPortrait();
  const [handoff, setHandoff] = useStepped<Handoff>(
    () => ({ viewportPortrait, phase: 'idle', sequence: 0 }),
    (last) => {
      if (viewportPortrait !== last.viewportPortrait) {
        if (viewportPortrait || !isPortrait) return { ...last, viewportPortrait, phase: 'idle' };
        return { viewportPortrait, phase: agrees ? 'suppressing' : 'pending', sequence: last.sequence + 1 };
      }
      if (last.phase === 'idle') return last;
      if (!isPortrait || viewportPortrait) return { ...last, phase: 'idle' };
      return last.phase === 'pending' && agrees ? { ...last, phase: 'suppressing' } : last;
    },
  );
  useSettling(handoff.phase === 'idle' ? null : handoff.sequence, () =>
    setHandoff((last) => ({ ...last, phase: 'idle' })),
  );
  return handoff.phase === 'suppressing';
}

interface Hold {
  landscapeMode: TheatreLayoutMode | null;
  expired: boolean;
}

const NO_HOLD: Hold = { landscapeMode: null, expired: false };

/**
 * Keeps the landscape mode after a rotation to portrait, until `release` says that the window has followed.
 */
export function useLandscapeToPortraitHold(mode: TheatreLayoutMode, release: boolean): TheatreLayoutMode {
  const [hold, setHold] = useStepped<Hold>(
    () => NO_HOLD,
    (last) => {
      if (mode !== 'portrait') {
        return mode !== last.landscapeMode || last.expired ? { landscapeMode: mode, expired: false } : last;
      }
      return release && (last.landscapeMode || last.expired) ? NO_HOLD : last;
    },
  );
  const isHeld = mode === 'portrait' && !release && hold.landscapeMode !== null && !hold.expired;
  useSettling(isHeld ? hold : null, () => setHold((last) => ({ ...last, expired: true })));
  return isHeld ? (hold.landscapeMode ?? mode) : mode;
}

/** Returns the value, or while `hold` is true the previous one. */
export function useHoldWhile<Value>(value: Value, hold: boolean): Value {
  const held = useRef(value);
  useLayoutEffect(() => {
    if (!hold) held.current = value;
  });
  return hold ? held.current : value;
}
