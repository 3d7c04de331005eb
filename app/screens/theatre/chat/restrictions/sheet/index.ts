export { type ChatRestrictions, useChatRestrictions } from './chat-restrictions';
export { ChatRestrictionSheets } from './host';
