export {
  trackPromotionImpression,
  useSubscribeScrollToBottomTracking,
  useSubscriptionPromotionImpressions,
  useSupportPanelLatency,
} from './panel-telemetry';
export { type CommerceSession, productFields, sessionFields } from './session';
export { useCommerceTracking } from './use-commerce-tracking';
