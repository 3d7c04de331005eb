export { type ChatRestrictions, useChatRestrictions, useIsViewerBanned } from './chat-restrictions';
export { ChatRestrictionSheets } from './host';
