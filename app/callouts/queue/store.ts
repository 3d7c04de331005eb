import { useLayoutEffect, useMemo } from 'react';
import { useStore } from 'zustand';
import { createStore } from 'zustand/vanilla';
import { type DismissalLedger, EMPTY_LEDGER, isRefused, useOnChange, withRefusal } from '#app/platform';
import type { CalloutEvent, CalloutType } from '../events';
import { type CalloutRuntime, createCalloutRuntime } from './runtime';

export interface NewCallout {
  /** Identifies the callout. A key is accepted only once, until the queue is emptied. */
  key: string;
  event: CalloutEvent;
  /** Goes to the front of the queue. */
  jumpQueue?: boolean;
}

export interface CalloutEntry extends NewCallout {
  runtime: CalloutRuntime;
}

export interface CalloutQueueSnapshot {
  callouts: readonly CalloutEntry[];
  pinnedCallout: CalloutEntry | null;
}

interface CalloutQueueState {
  snapshot: CalloutQueueSnapshot;
  seen: DismissalLedger;
  channelKey: string | null;
}

const EMPTY_SNAPSHOT: CalloutQueueSnapshot = { callouts: [], pinnedCallout: null };
const EMPTIED = { snapshot: EMPTY_SNAPSHOT, seen: EMPTY_LEDGER };

const store = createStore<CalloutQueueState>(() => ({ ...EMPTIED, channelKey: null }));
let holders = 0;

const read = () => store.getState().snapshot;
const change = (fields: Partial<CalloutQueueSnapshot>, seen = store.getState().seen) =>
  store.setState({ snapshot: { ...read(), ...fields }, seen });
const withRuntime = (callout: NewCallout): CalloutEntry => ({ ...callout, runtime: createCalloutRuntime() });

function removeQueued(matches: (entry: CalloutEntry, index: number) => boolean): boolean {
  const callouts = read().callouts.filter((entry, index) => !matches(entry, index));
  const hasRemoved = callouts.length < read().callouts.length;
  if (hasRemoved) change({ callouts });
  return hasRemoved;
}

/** The callout that is showing, if any. */
export const currentCallout = ({ pinnedCallout, callouts }: CalloutQueueSnapshot): CalloutEntry | null =>
  pinnedCallout ?? callouts[0] ?? null;

/** Queues a callout. With `dedupeByType` it is dropped while another of its type waits. */
export function pushCallout(callout: NewCallout, dedupeByType = false): void {
  const { seen } = store.getState();
  const { callouts } = read();
  if (isRefused(seen, callout.key)) return;
  if (dedupeByType && callouts.some(({ event }) => event.type === callout.event.type)) return;
  const entry = withRuntime(callout);
  change(
    { callouts: callout.jumpQueue ? [entry, ...callouts] : [...callouts, entry] },
    withRefusal(seen, callout.key),
  );
}

/** Moves the queued callouts of a type to the front. They keep their state. */
export function moveCalloutTypeToFront(type: CalloutType): void {
  const { callouts } = read();
  const moved = callouts.filter(({ event }) => event.type === type);
  if (moved.length > 0) change({ callouts: [...new Set([...moved, ...callouts])] });
}

/** Removes whatever is first. To close a callout that was on show, use `closeCallout`. */
export const popCallout = (): void => void removeQueued((_entry, index) => index === 0);

/** Shows a callout in front of the queue until it is closed or unpinned. */
export function pinCallout(callout: NewCallout): void {
  if (read().pinnedCallout?.key !== callout.key) change({ pinnedCallout: withRuntime(callout) });
}

export function unpinCallout(): void {
  if (read().pinnedCallout) change({ pinnedCallout: null });
}

/** Removes the queued callouts of a type. A pinned one stays. */
export const clearCalloutType = (type: CalloutType): void =>
  void removeQueued(({ event }) => event.type === type);

/** Removes the queued callouts of a type when what they say is no longer true. */
export function useCalloutWhileTrue(type: CalloutType, isTrue: boolean): void {
  useOnChange(isTrue, () => {
    if (!isTrue) clearCalloutType(type);
  });
}

/** Closes exactly this entry. Returns false if it is gone already, as on the second tap of a double tap. */
export function closeCallout(entry: CalloutEntry): boolean {
  if (read().pinnedCallout !== entry) return removeQueued((queued) => queued === entry);
  unpinCallout();
  return true;
}

export function acquireCalloutQueue(): void {
  holders += 1;
}

export function releaseCalloutQueue(): void {
  holders = Math.max(0, holders - 1);
}

/** Empties the queue and forgets its keys, unless `keepAlive` is set or a component still uses the queue. */
export function disposeCalloutQueueIfReleasable(keepAlive: boolean): void {
  if (holders === 0 && !keepAlive) store.setState(EMPTIED);
}

export function resetCalloutQueueStoreForTests(): void {
  holders = 0;
  store.setState({ ...EMPTIED, channelKey: null });
}

/** Whether a callout of this type is in the queue, on show or waiting. A pinned one doesn't count. */
export const useIsCalloutQueued = (type: CalloutType): boolean =>
  useStore(store, ({ snapshot }) => snapshot.callouts.some(({ event }) => event.type === type));

const OPERATIONS = { pushCallout, popCallout, pinCallout, unpinCallout, clearCalloutType };

/** Binds the app's one queue to a channel, and reads it. A change of `channelKey` empties the queue. */
export function useCalloutQueue(channelKey: string | null) {
  useLayoutEffect(() => {
    const previous = store.getState().channelKey;
    // The first key adopts what was pushed before the channel was known.
    if (previous !== channelKey) store.setState({ channelKey, ...(previous !== null && EMPTIED) });
  }, [channelKey]);
  // Until that effect has run, the entries are another channel's.
  const snapshot = useStore(store, (state) =>
    state.channelKey === channelKey ? state.snapshot : EMPTY_SNAPSHOT,
  );
  return useMemo(() => ({ ...snapshot, ...OPERATIONS }), [snapshot]);
}
