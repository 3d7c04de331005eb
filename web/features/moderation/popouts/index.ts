export { openRewardQueuePopout, openShieldModePopout } from './openers';
export { keepUnbanRequests, unbanRequestPath, unbanRequestsLocation } from './paths';
export { RewardRequestsMenuItem } from './reward-requests-menu-item';
export {
  isShieldModeEventType,
  resolveShieldModeUser,
  ShieldModeEventType,
  shieldModeKey,
} from './shield-mode-events';
export { useViewOnlyTokenQuery } from './view-only-query';
