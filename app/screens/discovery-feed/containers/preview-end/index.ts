export { WatchTimerTimeoutOverlay } from './timeout-overlay';
