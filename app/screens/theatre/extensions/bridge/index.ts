export { containerPageUrl } from './container';
export {
  type ExtensionCoordinator,
  type ExtensionViewContext,
  type IdentityChange,
  useExtensionCoordinator,
} from './coordinator';
export { forwardExtensionCoordinatorEvent } from './events';
export { parseNativeBridgeMessage } from './messages';
export { decideExtensionNavigation } from './navigation';
export {
  type ExtensionPlayback,
  extensionPlaybackMode,
  NO_PLAYER_PLAYBACK,
  useExtensionPlaybackContext,
} from './playback';
export { type ExtensionZibsRequest, type FollowPrompt, zibsKeyOf } from './prompts';
