export { useChannelPointsAvailability } from './availability';
export { useClaimableBonus } from './claimable-bonus';
export { PointsIcon } from './icon';
export { useChannelPointsFolds } from './live-folds';
export * from './model';
