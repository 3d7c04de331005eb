export {
  bannerGoalPageKey,
  boardTypeFromPageKey,
  GIFT_BADGE_PAGE_KEY,
  type LeaderboardSheetTabKey,
  leaderboardPageKey,
  TOP_SUPPORTER_PAGE_KEY,
  VELPAR_PAGE_KEY,
} from './pages';
export {
  type ChannelLeaderboardHost,
  type ChannelLeaderboardHostProps,
  type GoalsTabRow,
  useChannelLeaderboardHost,
} from './use-host';
