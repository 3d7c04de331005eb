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
} from './send-handler';
export { type ComposerSurface, ComposerSurfaceContext } from './surface';
export { type ComposerCheer, useComposerCheer } from './use-composer-cheer';
export { useSendCheer } from './use-send-cheer';
