import { createListeners } from '#app/platform';

/** Handlers of one kind; a registration gives back its removal. */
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
