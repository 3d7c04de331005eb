import { toPhoneTime } from '#app/platform';
import { isActivationAllowedInCountry, type PromotionActivationMessage } from '#app/pubsub';
import { deviceBillingPlatform } from '../core';
import type { SubscribePromo } from './offers';

interface ActivationContext {
  channelId: string | undefined;
  country: string | undefined;
  now: number;
}

/** The promotion of a push message; null when it is for another channel or country, or has ended. */
export function promoFromActivation(
  message: PromotionActivationMessage,
  { channelId, country, now }: ActivationContext,
): SubscribePromo | null {
  const promoEndDate = new Date(toPhoneTime(Date.parse(message.expired_at)));
  const isRunning = promoEndDate.getTime() > now;
  if (message.channel_id !== channelId || !isRunning) return null;
  if (!isActivationAllowedInCountry(message.eligibility_filters, country)) return null;
  return {
    smallestDiscount: message.discount_percent,
    promoEndDate,
    promoID: message.promotion_id,
    offerIDs: message.offer_ids_by_platform?.[deviceBillingPlatform()] ?? [],
    eligibilityFilter: 'CHAMBER_FPSO',
  };
}
