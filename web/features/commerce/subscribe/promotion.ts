/*
 * Derives analytics properties from an offer's promotion, and names the placements where
 * promotions appear.
 */
import { commercePromotionOffer } from '#app/pubsub/portable';
import type { ValueOf } from '#web/core-ui/theme';

export const CommercePromotionPlacement = {
  GIFT_MODAL: 'gift_modal',
  SUB_MODAL: 'sub_modal',
  CHANNEL_PAGE: 'channel_page',
  GIFT_BUTTON: 'gift_button',
  MOBILE_CHAT_HIGHLIGHT: 'mobile_chat_highlight',
} as const;
export type CommercePromotionPlacement = ValueOf<typeof CommercePromotionPlacement>;

/**
 * Every level may be null or missing, so a partly loaded offer can be passed as it is.
 */
interface PromotedOffer {
  promotion?: { eligibilityFilters?: readonly { value?: string | null }[] | null } | null;
}

/** The analytics properties of an offer's promotion. What is unknown is the empty text. */
export function buildCommercePromotionProperties(
  placement: CommercePromotionPlacement,
  offer: PromotedOffer | null | undefined,
  channelId?: string | null,
) {
  // The first non-empty filter value is the event: '' followed by 'EXPIRING_GIFT' gives
  // 'EXPIRING_GIFT'. With no such value, the empty text goes into the offer lookup below as well.
  const event = offer?.promotion?.eligibilityFilters?.find(({ value }) => value)?.value ?? '';
  return {
    channel_id: channelId ?? '',
    commerce_promotion_event: event,
    commerce_promotion_offer: commercePromotionOffer(event),
    commerce_promotion_placement: placement,
  };
}
