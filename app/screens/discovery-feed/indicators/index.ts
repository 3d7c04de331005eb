export {
  CommerceIndicatorStoreContext,
  useCommerceIndicatorReportReader,
  useCommerceIndicatorStore,
  useCommerceIndicatorTypeReader,
} from './commerce-tags/hooks';
export {
  observeCommerceIndicatorReport,
  trackCommerceIndicatorImpression,
} from './commerce-tags/impressions';
export { ChannelCommerceIndicatorTag } from './commerce-tags/tag';
export { WatchStreakEligibilityBadge } from './streaks/eligibility-badge';
export { useWsIndicatorsArm } from './streaks/flags';
export {
  useWatchStreakCountReader,
  useWatchStreakIndicator,
  useWatchStreakIndicatorStore,
  useWatchStreakIndicatorStoreHandle,
  WatchStreakIndicatorStoreContext,
  WatchStreakIndicatorVisibleContext,
} from './streaks/hooks';
export { WatchStreakIndicatorPill } from './streaks/pill';
export { WatchStreakRecoveryNotification } from './streaks/recovery-notification';
export { useGetAllSuspendedWatchStreakBroadcasts, useStreakRecoverySync } from './streaks/suspended';
