export {
  CHAT_COLOR_TO_HEX,
  HEX_COLOR,
  isTypingCommand,
  normalizeLogin,
  type ParsedChatCommand,
  parseChatCommand,
  ROOM_MODE_COMMANDS,
} from './grammar';
export { buildCommandHelpNotice, resolveCommandUsageNotice } from './help';
