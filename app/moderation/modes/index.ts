export { FOLLOWERS_ONLY_OFF, FOLLOWERS_ONLY_OPTIONS, type ModeOption, SLOW_MODE_OPTIONS } from './options';
export {
  ALREADY_SET,
  requestShieldMode,
  shieldGenericError,
  useIsShieldModeActive,
  useShieldModeFeedback,
} from './shield-mode';
export { buildChannelModerationProps, buildShieldActivateProps } from './tracking';
export { useChannelModes } from './use-channel-modes';
