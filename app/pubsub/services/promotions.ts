import type { PlatformFlags } from '#app/platform';

export const PROMO_BANNERS_FLAG = 'pemmaro_promo_banners';

export const isPromoBannersEnabled = (flags: Pick<PlatformFlags, 'getString'>): boolean =>
  flags.getString(PROMO_BANNERS_FLAG, 'control') === 'treatment';

const WATCH_STREAK_PROMOTION_FILTERS = new Set([
  'TARGETED_PROMOTION_WATCH_STREAK_3D',
  'TARGETED_PROMOTION_WATCH_STREAK_5D',
  'TARGETED_PROMOTION_WATCH_STREAK_7D',
]);

export const isActivationAllowedInCountry = (
  filters: readonly string[] | null | undefined,
  country: string | null | undefined,
): boolean =>
  !filters?.some((filter) => WATCH_STREAK_PROMOTION_FILTERS.has(filter)) || country?.toUpperCase() === 'US';

/** Gift discounts that are open to every viewer. Any other filter targets chosen viewers. */
export const GIFT_PROMOTION_FILTERS: ReadonlySet<string> = new Set([
  'CREATOR_LED',
  'EXPIRING_GIFT',
  'TREASURE_TRAIN',
  'BIG_SKU',
]);

/** The analytics name of a promotion's offer. */
export function commercePromotionOffer(eligibilityFilter: string): string {
  if (eligibilityFilter === 'CHAMBER_FPSO') return 'channel_sub_discount';
  return GIFT_PROMOTION_FILTERS.has(eligibilityFilter) ? '5_plus_gift_sub_discount' : eligibilityFilter;
}

/** An entry of a product's community gifts. */
export interface GiftOfferEntry {
  offer?: {
    id: string;
    eligibility?: { promotionInstance?: { id: string } | null } | null;
    promotion?: {
      id: string;
      promoDisplay?: { discountPercent?: number | null } | null;
      eligibilityFilters?: ({ value?: string | null } | null)[] | null;
    } | null;
  } | null;
}

/** The first gift offer that a banner may advertise. Targeted ones are for chosen viewers, under other filters. */
export function classifyGiftBannerOffer(
  entries: readonly (GiftOfferEntry | null)[],
  { allowTargetedGift }: { allowTargetedGift: boolean },
) {
  for (const { offer } of entries.filter((entry) => entry !== null)) {
    const discountPercent = offer?.promotion?.promoDisplay?.discountPercent ?? 0;
    const isForAll = offer?.promotion?.eligibilityFilters?.some((filter) =>
      GIFT_PROMOTION_FILTERS.has(filter?.value ?? ''),
    );
    if (!offer?.promotion || discountPercent <= 0 || !(isForAll || allowTargetedGift)) continue;
    return {
      promotionId: offer.promotion.id,
      offerId: offer.id,
      promotionInstanceId: offer.eligibility?.promotionInstance?.id,
      discountPercent,
    };
  }
  return null;
}
