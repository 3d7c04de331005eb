export { ChannelLeaderboardProvider, useChannelLeaderboard } from './context';
