import { createListeners, type Subscription } from '../listeners';
import { createPort } from '../port';

export type LifecycleState = 'active' | 'inactive' | 'background';

export interface Lifecycle {
  getState(): LifecycleState;
  subscribe(listener: (state: LifecycleState) => void): Subscription;
}

/** A lifecycle that is moved by hand: the default without a device, and what tests drive. */
export function createManualLifecycle(initial: LifecycleState = 'active') {
  let state = initial;
  const listeners = createListeners<[LifecycleState]>();
  return {
    getState: () => state,
    subscribe: listeners.add,
    moveTo(next: LifecycleState) {
      if (next === state) return;
      state = next;
      listeners.notify(next);
    },
  } satisfies Lifecycle & { moveTo(next: LifecycleState): void };
}

export const lifecycle = createPort<Lifecycle>(createManualLifecycle());
