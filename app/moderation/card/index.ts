export {
  ChatViewerCardSheet,
  type ChatViewerCardSheetProps,
  type ViewerCardMessage,
} from './chat-viewer-card-sheet';
export { type SharedChatSourceTag, useSharedChatSourceTag } from './shared-chat-source';
export type { CardTarget } from './use-moderation';
export type { FollowAnswer, ViewerCardHost } from './use-viewer-actions';
export { sendDeferredWhisper } from './whisper';
