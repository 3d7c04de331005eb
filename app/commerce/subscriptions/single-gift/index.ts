export { releasePendingGift } from './pending-gifts';
export {
  type SingleGiftSession,
  useSingleGiftAvailabilityTracking,
  useSingleGiftCommerceTracking,
  useSingleGiftLatency,
} from './telemetry';
export { useSingleGiftPricing } from './use-pricing';
export { type GiftRecipient, useSingleGiftPurchase } from './use-purchase';
