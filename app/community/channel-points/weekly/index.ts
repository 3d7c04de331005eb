export { openWeeklyRewardsHelp } from './help';
export {
  useWeeklyRewardsData,
  type WeeklyRewardsData,
  type WeeklyRewardTier,
} from './weekly-data';
