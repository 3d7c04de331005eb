export {
  CommerceIndicatorStoreContext,
  useCommerceIndicator,
  useCommerceIndicatorReportReader,
  useCommerceIndicatorStore,
  useCommerceIndicatorTypeReader,
  useHasCommerceIndicator,
} from './commerce-tags/hooks';
export { getCommerceIndicatorIcon } from './commerce-tags/icons';
export {
  observeCommerceIndicatorReport,
  trackCommerceIndicatorImpression,
} from './commerce-tags/impressions';
export { formatCommerceIndicatorLabel } from './commerce-tags/labels';
export { ChannelCommerceIndicatorTag } from './commerce-tags/tag';
export { WatchStreakEligibilityBadge } from './streaks/eligibility-badge';
export {
  canShowFollowingWatchStreak,
  useFollowingWatchStreakFetchEnabled,
  useFollowingWatchStreakGate,
  useWsIndicatorsArm,
} from './streaks/flags';
export {
  useHasWatchStreakIndicator,
  useWatchStreakAnswerGeneration,
  useWatchStreakCountReader,
  useWatchStreakIndicator,
  useWatchStreakIndicatorStore,
  useWatchStreakIndicatorStoreHandle,
  useWatchStreakIndicatorsPresent,
  WatchStreakIndicatorStoreContext,
  WatchStreakIndicatorVisibleContext,
} from './streaks/hooks';
export { WatchStreakIndicatorPill } from './streaks/pill';
export { WatchStreakRecoveryNotification } from './streaks/recovery-notification';
export { useGetAllSuspendedWatchStreakBroadcasts, useStreakRecoverySync } from './streaks/suspended';
