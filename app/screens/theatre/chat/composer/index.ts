export {
  type ChatSettings,
  type ChatSettingsState,
  isVodeDerQueueable,
  useChatSettings,
} from './chat-settings';
export { Composer, type ComposerHandle, type ComposerProps } from './composer';
export { useEmotePickerSession } from './picker-session';
export {
  useReplyDeletedState,
  useReplyDraft,
  useReplyThread,
  useSeededThreadOpen,
} from './replies';
export type {
  ChatCommandActions,
  ChatCommandHelp,
  ComposerCheering,
} from './send-handler';
