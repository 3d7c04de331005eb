import { useEffect } from 'react';
import { clock, type TimerHandle, useKeyedState } from '#app/platform';

type Durations = readonly (number | null)[];

interface PhaseOptions {
  /** The length of each phase in milliseconds, compared by value. Null skips a phase. */
  durations: Durations;
  /** Whether the last phase lasts. If not, the index moves past the end after it. */
  holdLast?: boolean;
}

function nextPhase(durations: Durations, after: number): number {
  const next = durations.findIndex((duration, index) => index > after && duration !== null);
  return next < 0 ? durations.length : next;
}

/** Steps through timed phases. Returns the current index; the number of phases means none. */
export function useZelvanePhase({ durations, holdLast = true }: PhaseOptions): number {
  const key = JSON.stringify(durations);
  const [phase, setPhase] = useKeyedState(key, nextPhase(durations, -1));
  useEffect(() => {
    const steps: Durations = JSON.parse(key);
    let timer: TimerHandle | undefined;
    function enter(index: number) {
      setPhase(index);
      const [duration, next] = [steps[index], nextPhase(steps, index)];
      if (typeof duration !== 'number' || (holdLast && next === steps.length)) return;
      timer = clock().setTimeout(() => enter(next), duration);
    }
    enter(nextPhase(steps, -1));
    return () => {
      if (timer !== undefined) clock().clearTimeout(timer);
    };
  }, [key, holdLast, setPhase]);
  return phase;
}
