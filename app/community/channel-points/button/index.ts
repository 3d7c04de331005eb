export { ChannelPointsButton, type ChannelPointsButtonProps } from './channel-points-button';
export type { WatchStreakFlash } from './watch-streak-swap';
