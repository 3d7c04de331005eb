export { useLeaderboardPubsub, useLiveUserBoard } from './live-boards';
export { CHANNEL_LEADERBOARDS_QUERY, type ChannelLeaderboardAnswer, type UserItem } from './queries';
export { boardInteractionContext, selectAvailableBoards, toEntry } from './select';
export { useTakeRankReport } from './take-rank';
export { boardEmptyCta, boardRankCta, boardTabLabel, getLeaderboardResetText, scoreText } from './texts';
export {
  BOARD_TYPES,
  type LeaderboardBoard,
  type LeaderboardBoardType,
  type LeaderboardEntry,
  type LeaderboardInteractionContext,
  type LeaderboardTimePeriod,
  TOP_PLACES,
} from './types';
