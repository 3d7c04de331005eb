import { clock, type LifecycleState, lifecycle, type TimerHandle } from '../ports';

/**
 * Calls `onTick` every `intervalMs`, for what the viewer sees change, such as a countdown. In the background it stands
 * still: nobody looks, but Android would keep every change to a view until the app returns. On the return it ticks at
 * once. What must happen on time takes `scheduleDeadline`. Returns a function that ends it.
 */
export function scheduleTicks(intervalMs: number, onTick: () => void): () => void {
  let timer: TimerHandle | null = null;
  function stop(): void {
    if (timer !== null) clock().clearInterval(timer);
    timer = null;
  }
  function follow(state: LifecycleState): void {
    if (state === 'background') stop();
    else timer ??= clock().setInterval(onTick, intervalMs);
  }
  const subscription = lifecycle().subscribe((state) => {
    const isReturn = timer === null && state !== 'background';
    follow(state);
    if (isReturn) onTick();
  });
  follow(lifecycle().getState());
  return () => {
    subscription.remove();
    stop();
  };
}
