export { useChatSettingsQuery, useUpdateChatSettings } from './chat-settings';
export { ModerationSettings } from './moderation-settings';
export {
  defaultAccountVerificationOptions,
  verificationModeFromNumber,
  verificationOptionsFromPush,
} from './verification-options';
