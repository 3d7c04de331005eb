// No page shows these pieces yet. They run at /wv/dev-only-page?scene=commerce. What the app shows is in `app/`.

export {
  type OneClickCriticalFailureContextValue,
  OneClickCriticalFailureProvider,
  withOneClickCriticalFailureContext,
} from './checkout/critical-failure';
export { RecurlyContext, RecurlyProvider, withRecurlyContext } from './checkout/recurly-provider';
export {
  AURIX_SUB_PURCHASE_QUERY,
  MultiMonthLength,
  SUB_TOKENS,
  toMultiMonthLength,
} from './checkout/values';
export { PageInAppPurchase } from './store/in-app-purchase';
export { useNativePricingPreference } from './store/pricing-preference';
export { CommerceCampaignContext } from './subscribe/campaign-context';
export { LegacyMWebSubscribeButton, MobileSubscribeButton } from './subscribe/mobile-buttons';
export { PriceIncreaseNotice } from './subscribe/price-increase-notice';
export { buildCommercePromotionProperties, CommercePromotionPlacement } from './subscribe/promotion';
export { useHasSubscriptionBenefit } from './subscribe/queries';
export { SubscribeButton, SupportPanelContainer } from './subscribe/subscribe-button';
export { buildUpsellDeepLink, useUpsellDeepLink } from './upsell/deep-link';
export { TOP_NAV_CURRENT_USER_QUERY, useNimboTrialStatus } from './upsell/nimbo-trial';
