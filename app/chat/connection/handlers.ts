import { createListeners } from '#app/platform';

/** A set of handlers for one event. Adding a handler returns its unsubscribe function. */
export function createHandlers<Args extends unknown[]>() {
  const listeners = createListeners<Args>();
  return {
    on(handler: (...args: Args) => void): () => void {
      const subscription = listeners.add(handler);
      return () => subscription.remove();
    },
    call: listeners.notify,
  };
}
