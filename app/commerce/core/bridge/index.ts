export {
  InAppPurchase,
  type InAppPurchaseBridge,
  type PurchaseChannel,
} from './in-app-purchase';
export { type OfferDetails, type TagBinding, tagBindingsOf } from './offer-details';
export {
  type BillingPlatform,
  deviceBillingPlatform,
  isNativeAndroid,
  isNativeiOS,
  isUSStorefront,
} from './platform';
export type { PurchaseResponse, StorePricingDetail } from './responses';
export type {
  EndedPurchase,
  StorePricesRequest,
  StoreProductType,
  StorePurchase,
  StorePurchaseRequest,
  StoreSku,
} from './store-module';
