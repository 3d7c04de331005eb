import type { OfferDetails } from '../../core';
import {
  GIFT_TO_LIVE_FOLLOWERS_TAG_KEY,
  type GiftBundle,
  type GiftEmAllOffer,
  type PricedOffer,
  type SubscriptionPurchaseOption,
} from '../offers';

function detailsOf(offer: PricedOffer, productID: string, isSubscribed: boolean): OfferDetails {
  const { offerID, isEligible, currency, isTaxInclusive, promotionID, tagBindings } = offer;
  const { discountTotal: discountDiff, ...amounts } = offer.rawPricing;
  return {
    ...amounts,
    productID,
    offerID,
    isEligible,
    duration: 1,
    currency,
    isTaxInclusive,
    promotionID,
    discountDiff,
    tagBindings,
    isSubscribed,
  };
}

export function subscriptionToOffer(
  option: SubscriptionPurchaseOption,
  isSubscribed: boolean,
  upgrade?: { oldSubSkus: string[] },
): OfferDetails {
  const { sku, googlePromotionReference } = option;
  return {
    ...detailsOf(option, option.productId, isSubscribed),
    duration: option.durationMonths,
    ...(sku && { skuDetails: { sku, googlePromotionReference } }),
    ...(upgrade && { isUpgrade: true, oldSubSkus: upgrade.oldSubSkus }),
  };
}

export function bundleToOffer(
  bundle: GiftBundle,
  isSubscribed: boolean,
  isGiftGpoEnabled: boolean,
): OfferDetails {
  const { sku, googlePromotionReference } = bundle;
  return {
    ...detailsOf(bundle, bundle.productId, isSubscribed),
    ...(isGiftGpoEnabled &&
      sku &&
      googlePromotionReference && { skuDetails: { sku, googlePromotionReference } }),
  };
}

export function giftEmAllToOffer(offer: GiftEmAllOffer, isSubscribed: boolean): OfferDetails {
  const key = GIFT_TO_LIVE_FOLLOWERS_TAG_KEY;
  const isTagged = offer.tagBindings.some((binding) => binding.key === key);
  return {
    ...detailsOf(offer, offer.offerID, isSubscribed),
    tagBindings: isTagged ? offer.tagBindings : [...offer.tagBindings, { key, value: 'true' }],
  };
}
