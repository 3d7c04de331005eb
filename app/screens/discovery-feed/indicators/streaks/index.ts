export { BATCH_GET_WATCH_STREAKS_QUERY, SUSPENDED_WATCH_STREAKS_QUERY } from './queries';
export { useStreakRecoverySync } from './suspended';
