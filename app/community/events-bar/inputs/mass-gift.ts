/*
 * Builds the record of a gift batch, which stays longer the more gifts it holds.
 */
import { type GiftSubEvent, giftSubKey } from '#app/pubsub';
import { type EventsBarInput, NO_ANNOUNCE_MS } from '../store';
import { commonFields, type EventsBarInputContext } from './context';

/**
 * Tests the highest threshold first, so one match is enough: 60 gifts give 20 seconds, 19 give 10.
 */
function giftLifetimeMs(giftCount: number): number {
  if (giftCount >= 100) return 25_000;
  if (giftCount >= 50) return 20_000;
  return giftCount >= 20 ? 15_000 : 10_000;
}

export function toMassGiftInput(
  { uuid, gifterDisplayName, gifterLogin, giftCount, tier }: GiftSubEvent,
  context: EventsBarInputContext,
): EventsBarInput<'mass-gift'> {
  // Feeds both the lifetime and the countdown, which must span the same time.
  const lifetimeMs = giftLifetimeMs(giftCount);
  return {
    ...commonFields(context),
    id: giftSubKey(uuid),
    type: 'mass-gift',
    payload: { gifterDisplayName, gifterLogin, giftCount, tier },
    announcementDurationMs: NO_ANNOUNCE_MS,
    lifetimeMs,
    countdown: { startTimeMs: context.nowMs, durationMs: lifetimeMs },
  };
}
