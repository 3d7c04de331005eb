export { resolveChannelPointsAvailability, useChannelPointsAvailability } from './availability';
export { useClaimableBonus } from './claimable-bonus';
export { useChannelPointsSync } from './live-folds';
export * from './model';
export { pointsMessages, usePointsDisplay } from './points-display';
export { PointsIcon } from './points-icon';
export { rewardEventProps, usePointsEvents, usePointsSpend } from './spending';
export { getDefaultHeaderTitle, rewardDescription } from './texts';
export { useChannelPoints } from './use-channel-points';
