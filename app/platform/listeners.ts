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
  const entries = new Set<{ listener: (...args: Args) => void }>();
  return {
    add(listener) {
      const entry = { listener };
      entries.add(entry);
      return { remove: () => void entries.delete(entry) };
    },
    notify(...args) {
      for (const { listener } of [...entries]) listener(...args);
    },
    get size() {
      return entries.size;
    },
  };
}
