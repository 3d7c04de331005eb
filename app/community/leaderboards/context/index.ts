export { ChannelLeaderboardProvider, useChannelLeaderboard, usePublishLeaderboard } from './provider';
