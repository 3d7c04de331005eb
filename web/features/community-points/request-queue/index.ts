export { useChannelPermissionResults } from './channel-permissions';
export {
  ChannelPointsPermission,
  type QueuePermissions,
  useChannelPointsQueuePermissions,
  withChannelPointsQueuePermissions,
} from './queue-permissions';
export {
  ChannelPointsUIContext,
  RedemptionResponseAction,
  RequestQueueAction,
  RequestQueueActionDescriptor,
  RequestQueueSurface,
  trackManageRequestQueue,
  trackRewardRequestResponse,
  trackViewRequestQueue,
} from './tracking';
