import type { DismissalLedger } from '#app/platform';
import type { EventsBarCountdown } from './countdown';
import type { EventsBarInput } from './types';

export interface PushOptions {
  /** The event began before this session learned of it. */
  seeded?: boolean;
  /** The entry shows without taking the slot. */
  silent?: boolean;
  /** A long-lived entry, which never waits for seeds to gather. */
  standing?: boolean;
}

export type EventsBarAction =
  | ({ type: 'push-event'; event: EventsBarInput } & Required<PushOptions>)
  | { type: 'remove-event' | 'dismiss-event' | 'select-event'; id: string }
  | { type: 'set-event-countdown'; id: string; countdown: EventsBarCountdown | null }
  | { type: 'advance-slot' | 'clear-selected-event' | 'remove-all' }
  | { type: 'prune-expired'; nowMs: number }
  | { type: 'sync-dismissals'; ledger: DismissalLedger };

export type EventsBarDispatch = (action: EventsBarAction) => void;

/** Adds an entry, or updates the one with this id in place and without a new announcement. */
export const pushEvent = (
  event: EventsBarInput,
  { seeded = false, silent = false, standing = false }: PushOptions = {},
): EventsBarAction => ({ type: 'push-event', event, seeded, silent, standing });

export const removeEvent = (id: string): EventsBarAction => ({ type: 'remove-event', id });

/** Removes an entry, and refuses further pushes of it in its current stage. The highlight stack follows. */
export const dismissEvent = (id: string): EventsBarAction => ({ type: 'dismiss-event', id });

export const setEventCountdown = (id: string, countdown: EventsBarCountdown | null): EventsBarAction => ({
  type: 'set-event-countdown',
  id,
  countdown,
});

export const advanceSlot = (): EventsBarAction => ({ type: 'advance-slot' });

/** Opens an entry's sheet. */
export const selectEvent = (id: string): EventsBarAction => ({ type: 'select-event', id });

export const clearSelectedEvent = (): EventsBarAction => ({ type: 'clear-selected-event' });

export const pruneExpired = (nowMs: number): EventsBarAction => ({ type: 'prune-expired', nowMs });

export const removeAll = (): EventsBarAction => ({ type: 'remove-all' });

export const syncDismissals = (ledger: DismissalLedger): EventsBarAction => ({
  type: 'sync-dismissals',
  ledger,
});
