export { type ChatRestrictions, useChatRestrictions, useIsViewerBanned } from './chat-restrictions';
export { usePrefetchChatRules } from './chat-rules';
export { ChatRestrictionSheets } from './host';
