export {
  ChatViewerCardSheet,
  type ChatViewerCardSheetProps,
  type ViewerCardMessage,
} from './chat-viewer-card-sheet';
export { useSharedChatParticipants, useSharedChatSourceTag } from './shared-chat-source';
export type { ViewerCardHost } from './use-viewer-actions';
