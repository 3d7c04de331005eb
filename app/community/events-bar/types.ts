import type { EventsBarCountdown } from './countdown';
import type { EventsBarPayloads } from './payloads';

export const EventsBarEventType = {
  PinnedChat: 'pinned-chat',
  Poll: 'poll',
  Prediction: 'prediction',
  MassGift: 'mass-gift',
  Drops: 'drops',
  Shoutout: 'shoutout',
  Raid: 'raid',
  SharedChat: 'shared-chat',
  JoinRequest: 'join-request',
  CreatorGoal: 'creator-goal',
} as const;
export type EventsBarEventType = (typeof EventsBarEventType)[keyof typeof EventsBarEventType];

interface InputFields {
  /** The event's key, shared with the highlight stack and the dismissal ledger. */
  id: string;
  channelId: string;
  displayText?: string;
  announcementText?: string;
  /** For a kind that its service ends: what the strip drains. */
  countdown?: EventsBarCountdown | null;
  /** The event's current stage. A dismissal holds for one stage: the entry returns in the next. */
  stage?: string;
  /** When the event began, which orders the entries. Defaults to the time of arrival. */
  createdAtMs?: number;
  announcementDurationMs?: number;
  /** How long the entry stays after its announcement. The strip drains it over that time. */
  lifetimeMs?: number;
  /** When the entry leaves, in epoch milliseconds. Without it and a lifetime, its service removes the entry. */
  expiresAt?: number;
}

/** What a service pushes. Checking `type` narrows `payload`. */
export type EventsBarInput<Type extends EventsBarEventType = EventsBarEventType> = {
  [Each in Type]: InputFields & { type: Each; payload: EventsBarPayloads[Each] };
}[Type];

/** An input that the store has accepted. Times are epoch milliseconds. */
export type EventsBarEvent<Type extends EventsBarEventType = EventsBarEventType> = EventsBarInput<Type> & {
  countdown: EventsBarCountdown | null;
  createdAtMs: number;
  announcementDurationMs: number;
  receivedAtMs: number;
  /** When the entry became visible. Absent while it is pending. */
  startedAt?: number;
};

/** The one place where entries are announced. */
export interface EventsBarSlot {
  id: string;
  phase: 'announcing' | 'featured';
  /** When the phase began. */
  startedAt: number;
}

export interface EventsBarState {
  /** The visible entries, oldest first. */
  events: readonly EventsBarEvent[];
  /** The entries that wait for the slot, next first. A visible one waits too, if it is announced again. */
  pendingEvents: readonly EventsBarEvent[];
  slot: EventsBarSlot | null;
  /** Until this time seeded entries wait, so that they are announced in the order in which their events began. */
  gatheringUntil: number | null;
  /** The entry whose sheet is open. */
  selectedEventId: string | null;
  /** Identifies a series of events; renewed whenever the bar becomes empty. */
  uuid: string;
}
