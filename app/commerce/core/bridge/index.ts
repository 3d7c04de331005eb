export { InAppPurchase, type InAppPurchaseBridge, type PurchaseChannel } from './in-app-purchase';
export type { OfferDetails, TagBinding } from './offer-details';
export {
  type BillingPlatform,
  deviceBillingPlatform,
  isNativeAndroid,
  isNativeiOS,
  isUSStorefront,
} from './platform';
export type { PurchaseResponse, StorePricingDetail } from './responses';
