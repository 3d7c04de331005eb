/*
 * Holds the bar's rules as a reducer: an entry waits in `pendingEvents` or is visible in `events`,
 * and a single slot controls whose turn it is to be announced. A push either refreshes a known
 * entry or admits a new one, which shows, takes the slot or queues. Removals go through one
 * function, which also promotes the next entry when the slot's own goes. The reducer reads the
 * clock and draws ids itself, so the same action can give different results at different times.
 */
import { clock, EMPTY_LEDGER, isRefused, withRefusal } from '#app/platform';
import type { EventsBarAction, PushOptions } from './actions';
import { selectEventById } from './selectors';
import { DEFAULT_ANNOUNCE_MS, DEFAULT_LIFETIME_SECONDS, NO_ANNOUNCE_MS, SEED_WINDOW_MS } from './timing';
import type { EventsBarEvent, EventsBarEventType, EventsBarInput, EventsBarState } from './types';

type Events = readonly EventsBarEvent[];

export const initialEventsBarState = (uuid: string): EventsBarState => ({
  events: [],
  pendingEvents: [],
  slot: null,
  gatheringUntil: null,
  selectedEventId: null,
  uuid,
  dismissed: EMPTY_LEDGER,
});

/**
 * The wider type allows a lookup by any kind, with undefined for a kind that has no default.
 */
const LIFETIME_SECONDS: Partial<Record<EventsBarEventType, number>> = DEFAULT_LIFETIME_SECONDS;

/**
 * A lifetime in the input wins, even 0. With neither that nor a default the result is undefined,
 * and `show` sets no expiry.
 */
function lifetimeOf({ lifetimeMs, type }: EventsBarInput): number | undefined {
  const seconds = LIFETIME_SECONDS[type];
  return lifetimeMs ?? (seconds === undefined ? undefined : seconds * 1000);
}

/** Inserts an entry in order of creation. Entries created at the same time keep their order of arrival. */
function insertByCreation(events: Events, event: EventsBarEvent): Events {
  const at = events.findIndex(({ createdAtMs }) => createdAtMs > event.createdAtMs);
  return at < 0 ? [...events, event] : [...events.slice(0, at), event, ...events.slice(at)];
}

/** Makes an entry visible and starts its lifetime. Its countdown is delayed by the wait, so that both end together. */
function show(state: EventsBarState, event: EventsBarEvent, now: number): EventsBarState {
  // Take a raid received at 0 with a countdown of 90,000 from 1200, and shown at 3200. Its
  // countdown now starts at 1200 + 3200 = 4400. With an announcement of 1200 and a lifetime of
  // 90,000 it expires at 94,400, just as the countdown runs out.
  const { countdown, announcementDurationMs, receivedAtMs } = event;
  const lifetime = lifetimeOf(event);
  const shown = {
    ...event,
    startedAt: now,
    ...(lifetime !== undefined && {
      expiresAt: now + announcementDurationMs + lifetime,
      countdown: countdown && { ...countdown, startTimeMs: countdown.startTimeMs + now - receivedAtMs },
    }),
  };
  // Doesn't look for an entry with the same id, so callers must pass one that isn't in `events`
  // yet.
  return { ...state, events: insertByCreation(state.events, shown) };
}

function showInSlot(state: EventsBarState, event: EventsBarEvent, now: number): EventsBarState {
  const phase = event.announcementDurationMs === NO_ANNOUNCE_MS ? 'featured' : 'announcing';
  return { ...show(state, event, now), slot: { id: event.id, phase, startedAt: now }, gatheringUntil: null };
}

function promoteNext(state: EventsBarState, now: number): EventsBarState {
  const [next, ...pendingEvents] = state.pendingEvents;
  // The slot becomes free, but the entry that held it can stay visible in `events`.
  if (!next) return { ...state, slot: null, gatheringUntil: null };
  return showInSlot({ ...state, pendingEvents }, next, now);
}

function admitBrandNew(
  state: EventsBarState,
  input: EventsBarInput,
  now: number,
  { seeded, silent, standing }: PushOptions,
): EventsBarState {
  const event = {
    ...input,
    announcementDurationMs: input.announcementDurationMs ?? DEFAULT_ANNOUNCE_MS,
    createdAtMs: input.createdAtMs ?? now,
    receivedAtMs: now,
  };
  if (silent) return show(state, event, now);
  // Ignores an open gathering window. If the slot is free, `showInSlot` closes the window and the
  // gathered seeds stay queued. Otherwise the entry goes to the end, whatever its creation time.
  if (standing) {
    return state.slot
      ? { ...state, pendingEvents: [...state.pendingEvents, event] }
      : showInSlot(state, event, now);
  }
  // The first seed fixes the end of the window, and later ones don't move it: with 250 ms, seeds
  // at 0 and 100 both wait until 250. Entries that aren't seeded queue as well while it is open.
  const gatheringUntil = state.gatheringUntil ?? (seeded && !state.slot ? now + SEED_WINDOW_MS : null);
  if (!state.slot && gatheringUntil === null) return showInSlot(state, event, now);
  return { ...state, pendingEvents: insertByCreation(state.pendingEvents, event), gatheringUntil };
}

/** Replaces the entry that has the same id, in whichever list it is. */
function updateEvent(state: EventsBarState, updated: EventsBarEvent): EventsBarState {
  // An id is in one list at most, because a known entry is refreshed and not admitted again.
  const list = state.events.some(({ id }) => id === updated.id) ? 'events' : 'pendingEvents';
  return { ...state, [list]: state[list].map((event) => (event.id === updated.id ? updated : event)) };
}

/**
 * The creation time stays because the lists are ordered by it. For an entry without a lifetime, a
 * countdown in the input does replace the old one.
 */
const refreshed = (known: EventsBarEvent, input: EventsBarInput): EventsBarEvent => ({
  ...known,
  ...input,
  createdAtMs: known.createdAtMs,
  announcementDurationMs: known.announcementDurationMs,
  // The expiry stands, so the countdown must too: otherwise each raid update would refill the ring.
  ...(lifetimeOf(known) !== undefined && { countdown: known.countdown }),
});

export function createEventsBarReducer(newUUID: () => string) {
  function removeWhere(state: EventsBarState, isGone: (event: EventsBarEvent) => boolean): EventsBarState {
    const gone = new Set([...state.events, ...state.pendingEvents].filter(isGone).map(({ id }) => id));
    if (gone.size === 0) return state;
    const { slot, selectedEventId } = state;
    const rest = {
      ...state,
      events: state.events.filter(({ id }) => !gone.has(id)),
      pendingEvents: state.pendingEvents.filter(({ id }) => !gone.has(id)),
      // A selection left behind would reopen the sheet when the event returns with its result.
      selectedEventId: selectedEventId !== null && gone.has(selectedEventId) ? null : selectedEventId,
    };
    // Promotes before the check for an empty bar, so a queued entry that takes over keeps the
    // `uuid`. Removing entries that were merely waiting doesn't renew it either.
    const next = slot && gone.has(slot.id) ? promoteNext(rest, clock().now()) : rest;
    return state.events.length > 0 && next.events.length === 0 ? { ...next, uuid: newUUID() } : next;
  }

  function syncLedger(state: EventsBarState, dismissed: EventsBarState['dismissed']): EventsBarState {
    // Compares by identity, so new refusals count only if they come in a new ledger object.
    if (dismissed === state.dismissed) return state;
    return removeWhere({ ...state, dismissed }, ({ id, stage }) => isRefused(dismissed, id, stage));
  }

  return (state: EventsBarState, action: EventsBarAction): EventsBarState => {
    switch (action.type) {
      case 'push-event': {
        const { event } = action;
        if (isRefused(state.dismissed, event.id, event.stage)) return state;
        const known = selectEventById(state, event.id);
        return known
          ? updateEvent(state, refreshed(known, event))
          : admitBrandNew(state, event, clock().now(), action);
      }
      case 'advance-slot': {
        const now = clock().now();
        // Covers both a featured entry whose turn is over and an empty slot at the end of
        // gathering.
        if (state.slot?.phase !== 'announcing') return promoteNext(state, now);
        return { ...state, slot: { ...state.slot, phase: 'featured', startedAt: now } };
      }
      case 'set-event-countdown': {
        // `expiresAt` is left as it is, so a new countdown doesn't move the entry's removal.
        const known = selectEventById(state, action.id);
        return known ? updateEvent(state, { ...known, countdown: action.countdown }) : state;
      }
      case 'remove-event':
        return removeWhere(state, ({ id }) => id === action.id);
      // The bound is inclusive, so a timer that fires exactly at `expiresAt` already finds the
      // entry expired.
      case 'prune-expired':
        return removeWhere(state, ({ expiresAt }) => expiresAt !== undefined && expiresAt <= action.nowMs);
      case 'remove-all':
        // While seeds gather no entry holds the slot, so `removeWhere` promotes nothing and would
        // leave the window open.
        return { ...removeWhere(state, () => true), gatheringUntil: null };
      case 'dismiss-event': {
        const known = selectEventById(state, action.id);
        return known ? syncLedger(state, withRefusal(state.dismissed, known.id, known.stage)) : state;
      }
      case 'sync-dismissals':
        return syncLedger(state, action.ledger);
      case 'select-event':
        return { ...state, selectedEventId: action.id };
      case 'clear-selected-event':
        return state.selectedEventId === null ? state : { ...state, selectedEventId: null };
    }
  };
}
