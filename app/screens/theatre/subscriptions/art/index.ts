export {
  loadBadgeProgressAnimation,
  loadChannelSupportAnimation,
  loadGhostAnimation,
  loadGiftAnimation,
  loadPopcornAnimation,
  loadSubBadgesAnimation,
} from './animations';
export { DEFAULT_BADGE_PNG, KERNEL_1_PNG, THANKS_GLOW_PNG } from './pictures';
export { StarBalloon } from './star-balloon';
