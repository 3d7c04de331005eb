import { earliestExpiry } from '../kernel';
import { FEATURED_HOLD_MS } from './timing';
import type { EventsBarEvent, EventsBarState } from './types';

export interface FeaturedEvent {
  event: EventsBarEvent;
  phase: 'announcing' | 'running';
}

const findVisible = ({ events }: EventsBarState, id: string | null) =>
  events.find((event) => event.id === id) ?? null;

export const selectVisibleEvents = ({ events }: EventsBarState) => events;

export const selectAnnouncingId = ({ slot }: EventsBarState): string | null =>
  slot?.phase === 'announcing' ? slot.id : null;

/** The entry in the slot, else the newest. The result is a new object: read it through `useShallow`. */
export function selectFeatured(state: EventsBarState): FeaturedEvent | null {
  const event = state.slot ? findVisible(state, state.slot.id) : state.events.at(-1);
  if (!event) return null;
  return { event, phase: selectAnnouncingId(state) === null ? 'running' : 'announcing' };
}

export const selectSelectedEvent = (state: EventsBarState): EventsBarEvent | null =>
  findVisible(state, state.selectedEventId);

/** The entry with this id, visible or pending. */
export const selectEventById = (state: EventsBarState, id: string): EventsBarEvent | undefined =>
  findVisible(state, id) ?? state.pendingEvents.find((event) => event.id === id);

/** When the slot has to advance; null while the bar is idle. */
export function selectSlotDeadline(state: EventsBarState): number | null {
  const { slot } = state;
  if (!slot) return state.gatheringUntil;
  if (slot.phase === 'featured') return slot.startedAt + FEATURED_HOLD_MS;
  const event = findVisible(state, slot.id);
  return event && slot.startedAt + event.announcementDurationMs;
}

export const selectEarliestExpiry = ({ events, pendingEvents }: EventsBarState): number | null =>
  earliestExpiry([...events, ...pendingEvents]);
