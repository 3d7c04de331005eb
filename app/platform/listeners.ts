/** What a subscription of the host and of a controller gives back. */
export interface Subscription {
  remove(): void;
}

/** Several that end together. */
export const joinSubscriptions = (...subscriptions: readonly Subscription[]): Subscription => ({
  remove() {
    for (const subscription of subscriptions) subscription.remove();
  },
});

export interface Listeners<Args extends unknown[] = []> {
  /** Adding the same function twice gives two subscriptions. */
  add(listener: (...args: Args) => void): Subscription;
  /** Calls those that were subscribed when it began, in the order of subscription. */
  notify(...args: Args): void;
  readonly size: number;
}

export function createListeners<Args extends unknown[] = []>(): Listeners<Args> {
  // Never changed, only replaced: a call reaches those that were there when it began, and needs no copy for that.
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
