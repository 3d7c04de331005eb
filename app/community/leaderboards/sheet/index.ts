export { ChannelLeaderboardSheet } from './sheet';
