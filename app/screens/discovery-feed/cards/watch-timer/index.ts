export { useWatchBreakpoints, useWatchLimitSeconds } from './watch-limit';
export { WatchTimer } from './watch-timer';
