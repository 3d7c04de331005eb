export {
  CHAT_COLOR_TO_HEX,
  isTypingCommand,
  normalizeLogin,
  type ParsedChatCommand,
  parseChatCommand,
} from './grammar';
export { buildCommandHelpNotice, resolveCommandUsageNotice } from './help';
