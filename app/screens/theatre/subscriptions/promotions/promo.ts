import type { ChannelPromotions, GiftPromo, SubscribePromo } from '#app/commerce/promotions';
import { GIFT_PROMOTION_FILTERS } from '#app/pubsub';

/** The kinds of promo banner, the most important first. */
export const PROMO_BANNER_KINDS = [
  'promtide_sub',
  'promtide_gift_match',
  'creator_led',
  'targeted_channel_sub',
  'targeted_gift_discount',
  'sitewide_gift',
] as const;

export type PromoBannerKind = (typeof PROMO_BANNER_KINDS)[number];

export interface TheatrePromo {
  kind: PromoBannerKind;
  product: 'subscription' | 'gift';
  discountPercent: number;
  endAt: string;
  /** The least number of gifts that the promotion needs; null for a subscription. */
  minQuantity: number | null;
  eligibilityFilter: string;
  /** Both ids are empty for a promotion without an offer of its own. */
  promotionId: string;
  offerId: string;
  promotionInstanceId?: string;
  /** Whether the developer tools made this promotion up, so that no offer stands behind it. */
  isPreview?: boolean;
}

/** Identifies a promotion among those that the viewer has seen or dismissed. */
export const promoKey = ({ promotionId, kind }: TheatrePromo): string => promotionId || kind;

type Terms = Omit<TheatrePromo, 'kind'>;

const GIFT_MATCH_MIN_QUANTITY = 5;

function subscriptionTerms(promo: SubscribePromo | null): Terms | null {
  const offerId = promo?.offerIDs[0];
  if (!promo || !offerId) return null;
  return {
    product: 'subscription',
    discountPercent: promo.smallestDiscount,
    endAt: promo.promoEndDate.toISOString(),
    minQuantity: null,
    eligibilityFilter: promo.eligibilityFilter,
    promotionId: promo.promoID,
    offerId,
    promotionInstanceId: promo.promotionInstanceID,
  };
}

function giftTerms(gifts: readonly GiftPromo[], accepts: (filter: string) => boolean): Terms | null {
  const gift = gifts.find(({ eligibilityFilter }) => accepts(eligibilityFilter));
  if (!gift) return null;
  const { endDate, ...terms } = gift;
  return { ...terms, product: 'gift', endAt: endDate.toISOString() };
}

const TERMS_OF: Record<PromoBannerKind, (promotions: ChannelPromotions) => Terms | null> = {
  promtide_sub: ({ promtide }) => subscriptionTerms(promtide),
  promtide_gift_match: ({ giftMatchEnd }) =>
    giftMatchEnd && {
      product: 'gift',
      discountPercent: 0,
      endAt: giftMatchEnd.toISOString(),
      minQuantity: GIFT_MATCH_MIN_QUANTITY,
      eligibilityFilter: 'PROMTIDE',
      promotionId: '',
      offerId: '',
    },
  creator_led: ({ gifts }) => giftTerms(gifts, (filter) => filter === 'CREATOR_LED'),
  targeted_channel_sub: ({ pushed, targeted }) => subscriptionTerms(pushed) ?? subscriptionTerms(targeted),
  targeted_gift_discount: ({ gifts }) => giftTerms(gifts, (filter) => !GIFT_PROMOTION_FILTERS.has(filter)),
  sitewide_gift: ({ gifts }) => giftTerms(gifts, (filter) => filter === 'EXPIRING_GIFT'),
};

/** The first kind that is on offer. */
export function pickTheatrePromo(promotions: ChannelPromotions): TheatrePromo | null {
  for (const kind of PROMO_BANNER_KINDS) {
    const terms = TERMS_OF[kind](promotions);
    if (terms) return { ...terms, kind };
  }
  return null;
}

const PREVIEW_PERCENT = 30;
const PREVIEW_DURATION_MS = 48 * 60 * 60 * 1000;

export function buildPreviewPromo(kind: PromoBannerKind, now: number): TheatrePromo {
  const isGift = kind !== 'promtide_sub' && kind !== 'targeted_channel_sub';
  return {
    kind,
    product: isGift ? 'gift' : 'subscription',
    discountPercent: PREVIEW_PERCENT,
    endAt: new Date(now + PREVIEW_DURATION_MS).toISOString(),
    minQuantity: isGift ? GIFT_MATCH_MIN_QUANTITY : null,
    eligibilityFilter: '',
    promotionId: '',
    offerId: '',
    isPreview: true,
  };
}
