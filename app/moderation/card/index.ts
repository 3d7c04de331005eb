export {
  ChatViewerCardSheet,
  type ChatViewerCardSheetProps,
  type ViewerCardMessage,
} from './chat-viewer-card-sheet';
export { useSharedChatSourceTag } from './shared-chat-source';
export type { ViewerCardHost } from './use-viewer-actions';
