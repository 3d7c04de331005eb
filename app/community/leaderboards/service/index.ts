export { ChannelLeaderboardService } from './service';
