export { blendHexColors, contrastTextColor, profileColor } from './colors';
export {
  CHANNEL_PROFILE_SHELL_QUERY,
  type ChannelProfileDataState,
  type ChannelProfileOwnership,
  type ChannelProfileTarget,
  type ChannelProfileUser,
  useChannelProfileData,
} from './data';
export type { ChannelProfilePanelProps, ChannelProfileTabID } from './panel';
export {
  ChannelProfileTrackingProvider,
  useChannelProfileAnalyticsLocation,
  useChannelProfileCWT,
  useChannelProfileInteractionTracking,
  useChannelProfileTracking,
} from './tracking';
