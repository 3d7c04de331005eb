export { LeaderboardButton } from './button';
export { ChannelLeaderboardProvider, useChannelLeaderboard } from './leaderboard-context';
