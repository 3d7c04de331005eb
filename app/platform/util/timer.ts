import { clock, type TimerHandle } from '../ports';

/** A timer that can be started again: only its latest start runs. */
export function createTimer() {
  let handle: TimerHandle = null;
  const clear = () => clock().clearTimeout(handle);
  return {
    clear,
    start(run: () => void, ms: number): void {
      clear();
      handle = clock().setTimeout(run, ms);
    },
  };
}
