import { noop } from './util/noop';

/** A subscription to the host or to a controller. */
export interface Subscription {
  remove(): void;
}

/** Combines subscriptions into one. */
export const joinSubscriptions = (...subscriptions: readonly Subscription[]): Subscription => ({
  remove() {
    for (const subscription of subscriptions) subscription.remove();
  },
});

export interface Listeners<Args extends unknown[] = []> {
  /** Adds a listener. Adding the same function twice gives two subscriptions. */
  add(listener: (...args: Args) => void): Subscription;
  /** Calls the listeners that were subscribed when the call began, in order. */
  notify(...args: Args): void;
  readonly size: number;
}

/**
 * A list of listeners. They can share a source: `connect` runs for the first listener, and the cleanup that it returns
 * runs after the last. If it returns none, the next listener tries again.
 */
export function createListeners<Args extends unknown[] = []>(
  connect?: () => (() => void) | undefined,
): Listeners<Args> {
  // Copy-on-write, so that `notify` can iterate without copying.
  let entries: readonly { listener: (...args: Args) => void }[] = [];
  let disconnect: (() => void) | undefined;

  function disconnectIfUnused(): void {
    if (entries.length > 0) return;
    disconnect?.();
    disconnect = undefined;
  }

  return {
    add(listener) {
      const entry = { listener };
      entries = [...entries, entry];
      if (connect && !disconnect) {
        // The source may report at once, and its listeners may then add or remove others.
        disconnect = noop;
        disconnect = connect();
        disconnectIfUnused();
      }
      return {
        remove() {
          entries = entries.filter((other) => other !== entry);
          disconnectIfUnused();
        },
      };
    },
    notify(...args) {
      for (const { listener } of entries) listener(...args);
    },
    get size() {
      return entries.length;
    },
  };
}
