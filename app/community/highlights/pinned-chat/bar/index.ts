export { PinnedMessageBar } from './pinned-message-bar';
export { PinnedChatHighlightRenderer } from './renderer';
