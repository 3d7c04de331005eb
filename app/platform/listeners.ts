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
  /** Adding the same function twice gives two subscriptions. */
  add(listener: (...args: Args) => void): Subscription;
  /** Calls the listeners that were subscribed when the call began, in order. */
  notify(...args: Args): void;
  readonly size: number;
}

export function createListeners<Args extends unknown[] = []>(): Listeners<Args> {
  // Copy-on-write, so that `notify` can iterate without copying.
  let entries: readonly { listener: (...args: Args) => void }[] = [];
  return {
    add(listener) {
      const entry = { listener };
      entries = [...entries, entry];
      return {
        remove() {
          entries = entries.filter((other) => other !== entry);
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
