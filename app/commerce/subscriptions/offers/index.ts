export {
  AURIX_STATUS,
  type AurixStatus,
  getAurixRenewalInfo,
  getAurixSubscriptionStatus,
  type OrvaneAccount,
  useOrvaneAccountConnection,
} from './aurix';
export { resolveGiftOfferPriceAtQuantity, transformGiftBundles } from './gift-bundles';
export {
  GIFT_TO_LIVE_FOLLOWERS_TAG_KEY,
  type GiftEmAllOffer,
  useGiftEmAllData,
  useGiftEmAllExpiry,
} from './gift-em-all';
export { usePrefetchSubscriptionPricing } from './prefetch';
export {
  communityOffersOf,
  GET_SUBSCRIPTION_PRICING_QUERY,
  type PricingData,
  pricingVariables,
  productsOf,
  type SupportOffer,
} from './query';
export { useStoreOffers } from './store-offers';
export { transformSubscriptions, transformSubscriptionsByTier } from './subscription-options';
export type { GiftBundle, PricedOffer, SubscriptionPurchaseOption, SupportMode } from './types';
export { type SupportOffers, useSupportOffers } from './use-support-offers';
export {
  applyGiftWebPricing,
  applyWebPricing,
  computeGiftWebPricingByBundleId,
  computeWebPricingByOfferId,
} from './web-pricing';
