export { WatchStreakContext, type WatchStreakContextValue } from './context';
export { WATCH_STREAK_EXPERIMENT_QUERY } from './operations';
export { WatchStreakProvider } from './provider';
export {
  trackWatchStreakImpression,
  trackWatchStreakInteraction,
  WatchStreakCTAAction,
  WatchStreakElement,
} from './tracking';
