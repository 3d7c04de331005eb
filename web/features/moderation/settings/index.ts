export { useChatSettingsQuery, useUpdateChatSettings } from './chat-settings';
export { ModerationSettings } from './moderation-settings';
export { useModerationSettingsChannel } from './use-settings-channel';
export {
  defaultAccountVerificationOptions,
  verificationModeFromNumber,
  verificationOptionsFromPush,
} from './verification-options';
