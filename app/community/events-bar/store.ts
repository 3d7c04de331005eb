import { createStore } from 'zustand/vanilla';
import {
  clock,
  createSharedDismissalLedger,
  type DismissalLedgerStore,
  isRefused,
  withRefusal,
} from '#app/platform';
import { selectEventById } from './selectors';
import { DEFAULT_ANNOUNCE_MS, NO_ANNOUNCE_MS, SEED_WINDOW_MS } from './timing';
import type { EventsBarEvent, EventsBarInput, EventsBarState } from './types';

export interface PushOptions {
  /** The event began before this session learned of it. */
  seeded?: boolean;
  /** The entry shows without taking the slot. */
  silent?: boolean;
  /** A long-lived entry, which never waits for seeds to gather. */
  standing?: boolean;
  /** Announces the event also if its entry is still in the bar, where it would otherwise be updated in place. */
  again?: boolean;
}

type Events = readonly EventsBarEvent[];

/** Inserts an entry in order of creation. Entries created at the same time keep their order of arrival. */
function insertByCreation(events: Events, event: EventsBarEvent): Events {
  const at = events.findIndex(({ createdAtMs }) => createdAtMs > event.createdAtMs);
  return at < 0 ? [...events, event] : [...events.slice(0, at), event, ...events.slice(at)];
}

/** Gifts can rain for minutes. What ends meanwhile, such as a raid or an open poll, doesn't wait behind them. */
const withGiftsLast = (events: Events): Events =>
  [...events].sort((a, b) => Number(a.type === 'mass-gift') - Number(b.type === 'mass-gift'));

/** The entry as it becomes visible. A lifetime starts when the announcement ends. */
function started(event: EventsBarEvent, now: number): EventsBarEvent {
  const { announcementDurationMs, lifetimeMs } = event;
  if (lifetimeMs === undefined) return { ...event, startedAt: now };
  const startTimeMs = now + announcementDurationMs;
  return {
    ...event,
    startedAt: now,
    countdown: { startTimeMs, durationMs: lifetimeMs },
    expiresAt: startTimeMs + lifetimeMs,
  };
}

/**
 * Creates the bar of one theatre. It shares `dismissals` with the highlight stack: what the viewer hides on one of them
 * leaves both.
 */
export function createEventsBarStore(
  newUUID: () => string,
  dismissals: DismissalLedgerStore = createSharedDismissalLedger(),
) {
  const { setState, ...store } = createStore<EventsBarState>(() => ({
    events: [],
    pendingEvents: [],
    slot: null,
    gatheringUntil: null,
    selectedEventId: null,
    uuid: newUUID(),
  }));
  const read = store.getState;
  const find = (id: string) => selectEventById(read(), id);

  function show(event: EventsBarEvent): void {
    const others = read().events.filter(({ id }) => id !== event.id);
    setState({ events: insertByCreation(others, started(event, clock().now())) });
  }

  function showInSlot(event: EventsBarEvent): void {
    show(event);
    const phase = event.announcementDurationMs === NO_ANNOUNCE_MS ? 'featured' : 'announcing';
    setState({ slot: { id: event.id, phase, startedAt: clock().now() }, gatheringUntil: null });
  }

  function promoteNext(): void {
    const [next, ...pendingEvents] = read().pendingEvents;
    setState({ pendingEvents, slot: null, gatheringUntil: null });
    if (next) showInSlot(next);
  }

  /** Changes an entry where it is. Its place and its lifetime stay. */
  function updateEvent(input: EventsBarInput): void {
    const known = find(input.id);
    if (!known) return;
    const { createdAtMs, announcementDurationMs } = known;
    const updated = { ...known, ...input, createdAtMs, announcementDurationMs } as EventsBarEvent;
    const replace = (events: Events) => events.map((event) => (event.id === input.id ? updated : event));
    setState({ events: replace(read().events), pendingEvents: replace(read().pendingEvents) });
  }

  function removeWhere(isGone: (event: EventsBarEvent) => boolean): void {
    const { events, pendingEvents, slot, selectedEventId } = read();
    const gone = new Set([...events, ...pendingEvents].filter(isGone).map(({ id }) => id));
    if (gone.size === 0) return;
    setState({
      events: events.filter(({ id }) => !gone.has(id)),
      pendingEvents: pendingEvents.filter(({ id }) => !gone.has(id)),
      // A selection left behind would reopen the sheet when the event returns with its result.
      selectedEventId: selectedEventId !== null && gone.has(selectedEventId) ? null : selectedEventId,
    });
    if (slot && gone.has(slot.id)) promoteNext();
    if (events.length > 0 && read().events.length === 0) setState({ uuid: newUUID() });
  }

  dismissals.subscribe(({ ledger }) => removeWhere(({ id, stage }) => isRefused(ledger, id, stage)));

  return {
    ...store,

    /**
     * Adds an entry, or updates the one with this id in place and without a new announcement. What the viewer has hidden
     * stays away.
     */
    pushEvent(input: EventsBarInput, { seeded, silent, standing, again }: PushOptions = {}): void {
      if (isRefused(dismissals.getState().ledger, input.id, input.stage)) return;
      const known = find(input.id);
      if (known) updateEvent(input);
      if (known && !again) return;

      const now = clock().now();
      const event = find(input.id) ?? {
        ...input,
        countdown: input.countdown ?? null,
        announcementDurationMs: input.announcementDurationMs ?? DEFAULT_ANNOUNCE_MS,
        createdAtMs: input.createdAtMs ?? now,
        receivedAtMs: now,
      };
      const { slot, pendingEvents } = read();
      const openWindow = read().gatheringUntil ?? (seeded && !slot ? now + SEED_WINDOW_MS : null);
      const gatheringUntil = standing ? null : openWindow;
      const others = pendingEvents.filter(({ id }) => id !== event.id);
      if (silent) show(event);
      else if ((!slot || slot.id === event.id) && gatheringUntil === null) showInSlot(event);
      else {
        // A gift's time is the phone's. Compared with a poll's, it could take the gift past earlier ones.
        const isLast = standing || event.type === 'mass-gift';
        const queue = isLast ? [...others, event] : insertByCreation(others, event);
        setState({ pendingEvents: withGiftsLast(queue), gatheringUntil });
      }
    },
    updateEvent,
    removeEvent: (id: string): void => removeWhere((event) => event.id === id),
    /** Removes an entry, and refuses further pushes of it in its current stage. */
    dismissEvent(id: string): void {
      const event = find(id);
      if (event) dismissals.setState(({ ledger }) => ({ ledger: withRefusal(ledger, id, event.stage) }));
    },
    /** Moves the slot on: from gathering to the first entry, from its announcement to the entry, then to the next. */
    advanceSlot(): void {
      const { slot } = read();
      if (slot?.phase !== 'announcing') promoteNext();
      else setState({ slot: { ...slot, phase: 'featured', startedAt: clock().now() } });
    },
    /** Opens an entry's sheet. */
    selectEvent: (selectedEventId: string): void => setState({ selectedEventId }),
    clearSelectedEvent: (): void => setState({ selectedEventId: null }),
    /** Removes what has expired by `now`. */
    pruneExpired: (now: number): void =>
      removeWhere(({ expiresAt }) => expiresAt !== undefined && expiresAt <= now),
    removeAll(): void {
      removeWhere(() => true);
      setState({ gatheringUntil: null });
    },
  };
}

export type EventsBarStore = ReturnType<typeof createEventsBarStore>;
