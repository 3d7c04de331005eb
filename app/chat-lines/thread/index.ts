export { CHAT_REPLIES_QUERY, toMessageLine, toThreadMessage } from './chat-replies';
export { ReplyParentPreview } from './reply-parent-preview';
export { ThreadOverlay } from './thread-overlay';
export { ThreadView } from './thread-view';
