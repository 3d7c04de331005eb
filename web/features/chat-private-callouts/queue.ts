import type { PrivateCalloutEntry, PrivateCalloutEventType } from './entries';

export interface PrivateCalloutQueue {
  /** The queued callouts, the next one first. */
  callouts: readonly PrivateCalloutEntry[];
  pinnedCallout: PrivateCalloutEntry | null;
}

export interface PrivateCalloutOperations {
  /** Adds an entry at the end. With `uniqueByType`, does nothing while one of the same type is queued. */
  pushCallout(entry: PrivateCalloutEntry, uniqueByType?: boolean): void;
  /** Puts the entry first, and drops the queued entries of its type. */
  pushPriorityCallout(entry: PrivateCalloutEntry): void;
  /** Replaces the queued and the pinned entry with the same key; queues the entry if there is neither. */
  upsertCallout(entry: PrivateCalloutEntry): void;
  popCallout(): void;
  /** Removes the queued entries of a type. A pinned one stays. */
  clearCalloutType(type: PrivateCalloutEventType): void;
  /** Pins an entry. If it is queued, it stays queued too. */
  pinCallout(entry: PrivateCalloutEntry): void;
  unpinCallout(): void;
}

export const EMPTY_QUEUE: PrivateCalloutQueue = { callouts: [], pinnedCallout: null };

type Change = (queue: PrivateCalloutQueue) => PrivateCalloutQueue;

const withoutType = ({ callouts }: PrivateCalloutQueue, type: PrivateCalloutEventType) =>
  callouts.filter(({ event }) => event.type !== type);

function upsert(queue: PrivateCalloutQueue, entry: PrivateCalloutEntry): PrivateCalloutQueue {
  const { callouts } = queue;
  const isPinned = queue.pinnedCallout?.key === entry.key;
  const index = callouts.findIndex(({ key }) => key === entry.key);
  if (index < 0 && !isPinned) return { ...queue, callouts: [...callouts, entry] };
  return {
    callouts: index < 0 ? callouts : callouts.map((queued, at) => (at === index ? entry : queued)),
    pinnedCallout: isPinned ? entry : queue.pinnedCallout,
  };
}

export function createQueueOperations(apply: (change: Change) => void): PrivateCalloutOperations {
  const setPin = (pinnedCallout: PrivateCalloutEntry | null) =>
    apply((queue) => (queue.pinnedCallout === pinnedCallout ? queue : { ...queue, pinnedCallout }));
  return {
    pushCallout: (entry, uniqueByType = false) =>
      apply((queue) =>
        uniqueByType && queue.callouts.some(({ event }) => event.type === entry.event.type)
          ? queue
          : { ...queue, callouts: [...queue.callouts, entry] },
      ),
    pushPriorityCallout: (entry) =>
      apply((queue) => ({ ...queue, callouts: [entry, ...withoutType(queue, entry.event.type)] })),
    upsertCallout: (entry) => apply((queue) => upsert(queue, entry)),
    popCallout: () => apply((queue) => ({ ...queue, callouts: queue.callouts.slice(1) })),
    clearCalloutType: (type) => apply((queue) => ({ ...queue, callouts: withoutType(queue, type) })),
    pinCallout: setPin,
    unpinCallout: () => setPin(null),
  };
}
