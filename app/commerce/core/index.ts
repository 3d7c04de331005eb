export {
  type BillingPlatform,
  deviceBillingPlatform,
  type EndedPurchase,
  InAppPurchase,
  type InAppPurchaseBridge,
  isNativeAndroid,
  isNativeiOS,
  isUSStorefront,
  type OfferDetails,
  type StorePricesRequest,
  type StorePricingDetail,
  type StoreProductType,
  type StorePurchase,
  type StorePurchaseRequest,
  type StoreSku,
  type TagBinding,
  tagBindingsOf,
} from './bridge';
export { type BillingState, billingErrorOf } from './errors/billing-error';
export {
  type DataFetchError,
  getPurchaseErrorContent,
  type PurchaseErrorType,
} from './errors/content';
export { ErrorState } from './errors/error-state';
export { PurchaseFailureModal } from './errors/purchase-failure-modal';
export { ZevraEmptyStoreNotice } from './errors/zevra-empty-store-notice';
export { useMayLinkToCheckout } from './linkout/may-link';
export { resolveHandoffUrl, useRelayCode } from './linkout/relay-code';
export { createCommerceLinkoutTracking } from './linkout/tracking';
export {
  type LinkoutRequest,
  type ResolvedCheckoutUrl,
  useExternalCheckoutLinkout,
} from './linkout/use-linkout';
export { getPrewarmedSubPricing, prewarmAndroidPricing, usePrewarmedEligibility } from './prices/prewarm';
export { doubtStorePrices, useStorePriceDoubts } from './prices/price-cache';
export { type SellOffers, useRunningPromotions } from './prices/running-promotions';
export {
  buildGiftSkuKey,
  buildSubSkuKey,
  type StorePriceMap,
  type StorePricing,
  storeSkuOf,
  toStorePricing,
} from './prices/sku-keys';
export { useStoreRepeats } from './prices/store-repeats';
export { formatPrice, getDurationMonthsText, getPriceSuffix, percentOff, toMajorUnits } from './prices/texts';
export { useAndroidIapEligibility } from './prices/use-eligibility';
export { useSkuPrices } from './prices/use-sku-prices';
export { useAndroidGiftPricing, useAndroidSubscriptionPricing } from './prices/use-store-prices';
export { boughtTextOf } from './purchase/bought-text';
export { beginPaymentNotice } from './purchase/payment-notice';
export { rereadBought, surfaceClients } from './purchase/reread-bought';
export { isStorePurchaseInFlight } from './purchase/store-purchase';
export { usePurchaseAftermath } from './purchase/use-aftermath';
export {
  type PurchaseAttempt,
  type PurchaseOutcome,
  usePurchaseRunner,
} from './purchase/use-purchase-runner';
export { askStoreCountry, useStoreCountry } from './store-country';
export { openTermsOfSale } from './terms-of-sale';
