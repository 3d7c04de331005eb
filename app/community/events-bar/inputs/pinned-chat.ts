/*
 * Brings pins from a live event and from a query to one shape, then turns that shape into a bar
 * record. Both sources use the highlight's payload builders and add the start time to the result.
 */
import type { DocumentType } from '#app/graphql';
import { parseTime } from '#app/platform';
import { type GET_PINNED_CHAT_QUERY, type PinnedChatEvent, pinnedChatKey } from '#app/pubsub';
import {
  currentPinnedChat,
  type PinnedChatHighlightPayload,
  payloadFromEvent,
  payloadFromQuery,
} from '../../highlights/pinned-chat/model';
import type { EventsBarCountdown, EventsBarInput } from '../store';
import { commonFields, type EventsBarInputContext } from './context';

export interface Pin extends PinnedChatHighlightPayload {
  startsAtMs?: number;
}

export const pinFromEvent = (event: PinnedChatEvent, channelId: string): Pin => ({
  ...payloadFromEvent(event, channelId),
  startsAtMs: event.startsAtMs,
});

export function pinFromQuery(
  data: DocumentType<typeof GET_PINNED_CHAT_QUERY>,
  channelId: string,
): Pin | null {
  const pin = payloadFromQuery(data, channelId);
  // A null pin passes straight through. A start that yields null becomes undefined, since the
  // field is optional.
  return pin && { ...pin, startsAtMs: parseTime(currentPinnedChat(data)?.startsAt) ?? undefined };
}

/** A pin's countdown; null for a pin without an end. */
export function pinnedCountdown(
  endsAtMs: number | undefined,
  durationStartMs: number | undefined,
  nowMs: number,
): EventsBarCountdown | null {
  // A start of 0 counts as missing. With an end at 61,000, a start at 1,000 gives 60,000 ms;
  // without a start, a now of 31,000 gives 30,000 ms.
  const startTimeMs = durationStartMs || nowMs;
  return endsAtMs ? { startTimeMs, durationMs: endsAtMs - startTimeMs } : null;
}

/**
 * The three times are split off so that they stay out of the payload. The countdown starts at the
 * duration's start, else when the message was sent, else now.
 */
export const toPinnedChatInput = (
  { startsAtMs, endsAtMs, durationStartMs, ...pin }: Pin,
  context: EventsBarInputContext & { channelLogin?: string },
): EventsBarInput<'pinned-chat'> => ({
  ...commonFields(context),
  id: pinnedChatKey(pin.pinID),
  type: 'pinned-chat',
  payload: { ...pin, channelLogin: context.channelLogin ?? '' },
  createdAtMs: startsAtMs || undefined,
  countdown: pinnedCountdown(endsAtMs, durationStartMs || pin.sentAtMs, context.nowMs),
});
