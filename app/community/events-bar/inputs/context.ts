import { DEFAULT_ANNOUNCE_MS, DEFAULT_LIFETIME_SECONDS, type EventsBarCountdown } from '../store';

/** What a service adds to an event's record. */
export interface EventsBarInputContext {
  channelId: string;
  displayText?: string;
  announcementText?: string;
  nowMs: number;
}

export const commonFields = ({ channelId, displayText, announcementText }: EventsBarInputContext) => ({
  channelId,
  displayText,
  announcementText,
});

/** A countdown over a kind's lifetime, which starts when the announcement ends. */
export const announceAlignedCountdown = (
  type: keyof typeof DEFAULT_LIFETIME_SECONDS,
  { nowMs }: EventsBarInputContext,
): EventsBarCountdown => ({
  startTimeMs: nowMs + DEFAULT_ANNOUNCE_MS,
  durationMs: DEFAULT_LIFETIME_SECONDS[type] * 1000,
});
