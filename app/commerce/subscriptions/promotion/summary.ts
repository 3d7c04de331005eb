import {
  communityOffersOf,
  type GiftBundle,
  type PricingData,
  productsOf,
  type SubscriptionPurchaseOption,
  type SupportMode,
} from '../offers';

/** The eligibility filters that give a promotion the panel's banner. */
export const PROMO_FILTERS = {
  CHAMBER_FPSO: 'CHAMBER_FPSO',
  CREATOR_LED: 'CREATOR_LED',
  EXPIRING_GIFT: 'EXPIRING_GIFT',
  TREASURE_TRAIN: 'TREASURE_TRAIN',
} as const;

const SUBSCRIPTION_FILTERS: string[] = [PROMO_FILTERS.CHAMBER_FPSO];
const GIFT_FILTERS: string[] = [
  PROMO_FILTERS.CREATOR_LED,
  PROMO_FILTERS.EXPIRING_GIFT,
  PROMO_FILTERS.TREASURE_TRAIN,
];

export interface PromotionSummary {
  filter: string;
  discountPercent: number;
  minBundleSize: number;
  promotionId: string;
  offerId: string;
  promotionInstanceId?: string;
  endAt?: string;
}

/** The first promotion with a banner's filter that lowers the price of one of the `shown` offers in the app. */
export function findBannerPromotion(
  data: PricingData | undefined,
  mode: SupportMode,
  shown: readonly (SubscriptionPurchaseOption | GiftBundle)[],
): PromotionSummary | null {
  const isSubscribe = mode === 'subscribe';
  const filters = isSubscribe ? SUBSCRIPTION_FILTERS : GIFT_FILTERS;
  const offers = productsOf(data).flatMap((product) =>
    isSubscribe ? (product.offers?.filter((offer) => offer !== null) ?? []) : communityOffersOf(product),
  );
  for (const { id, promotion, quantity, eligibility } of offers) {
    const filter = promotion?.eligibilityFilters?.find(({ value }) => filters.includes(value))?.value;
    const { rawPricing } = shown.find((one) => one.offerID === id && !one.opensWebCheckout) ?? {};
    if (!promotion || !filter || !rawPricing?.discountPercent) continue;
    return {
      filter,
      discountPercent: rawPricing.discountPercent,
      minBundleSize: quantity?.min ?? (isSubscribe ? 1 : 5),
      promotionId: promotion.id,
      offerId: id,
      promotionInstanceId: eligibility?.promotionInstance?.id,
      endAt: promotion.endAt ?? undefined,
    };
  }
  return null;
}
