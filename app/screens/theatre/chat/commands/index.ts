export {
  CHAT_COLOR_TO_HEX,
  HEX_COLOR,
  isTypingCommand,
  normalizeLogin,
  type ParsedChatCommand,
  parseChatCommand,
} from './grammar';
export { buildCommandHelpNotice, resolveCommandUsageNotice } from './help';
