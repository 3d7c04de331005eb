export {
  clipPermissionGuidanceMessage,
  isActionableCreateClipError,
  shouldShowClipPermissionsErrorToStreamer,
} from './guidance';
export { type Clipping, useClipping } from './use-clipping';
