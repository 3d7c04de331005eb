export {
  clipPermissionGuidanceMessage,
  isActionableCreateClipError,
  shouldShowClipPermissionsErrorToStreamer,
} from './guidance';
export { CAN_CREATE_CLIP_QUERY, type Clipping, useClipping } from './use-clipping';
