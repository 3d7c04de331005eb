export { type ChatSettings, type ChatSize, useChatSettings } from './chat-settings';
export { Composer, type ComposerHandle, type ComposerProps } from './composer';
export { useEmotePickerSession } from './picker-session';
export {
  toReplyDetails,
  useReplyDeletedState,
  useReplyDraft,
  useReplyThread,
  useSeededThreadOpen,
} from './replies';
export type {
  ChatCommandActions,
  ChatCommandHelp,
  ComposerCheering,
  SendAnswer,
  TypedCheer,
} from './send-handler';
