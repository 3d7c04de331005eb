// No page shows these pieces yet. They run at /wv/dev-only-page?scene=chat. What the app shows is in `app/`.

export { type ChosenMoneyBanner, type MoneyBannerConfig, useMoneyBannerSelection } from './selection';
export {
  type CampaignStatuses,
  dismissMoneyBannerLocally,
  MoneyBannerEnrollmentStatus,
  readExtendedDismissals,
  readMoneyBannerStatuses,
  reconcileMoneyBannerStatuses,
  saveMoneyBannerStatuses,
} from './statuses';
export { trackBelowVideoAfterAdUpsell, trackDisplayAdAfterAdUpsell, trackUpsellImpression } from './tracking';
export { useDismissMoneyBanner } from './use-dismiss-money-banner';
