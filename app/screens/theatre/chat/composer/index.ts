export { buildChatSentProps, videoFacts } from './analytics';
export { Composer, type ComposerHandle, type ComposerProps } from './composer';
export { useChatDraftStore } from './draft-store';
export {
  type ReplyDraft,
  replyDraft,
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
export {
  type ComposerCheer,
  resolveCheerChatMode,
  useComposerCheer,
  useZibsCardCheerErrorTracking,
} from './use-composer-cheer';
export { type ComposerMessageTray, MAX_MESSAGE_LENGTH, toOneLine } from './use-draft';
export { useSendCheer } from './use-send-cheer';
