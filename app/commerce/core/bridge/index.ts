export {
  InAppPurchase,
  type InAppPurchaseBridge,
  type PurchaseChannel,
  type PurchaseResult,
} from './in-app-purchase';
export { type OfferDetails, type TagBinding, tagBindingsOf } from './offer-details';
export {
  type BillingPlatform,
  deviceBillingPlatform,
  isNativeAndroid,
  isNativeiOS,
  isUSStorefront,
} from './platform';
export type { StorePricingDetail } from './responses';
export type {
  StorePricesRequest,
  StoreProductType,
  StorePurchase,
  StorePurchaseRequest,
  StoreSku,
} from './store-module';
