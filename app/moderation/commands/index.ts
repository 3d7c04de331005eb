export { MODERATION_COMMANDS } from './dispatch';
export { ROOM_MODE_COMMANDS } from './room-modes';
export { useChatModerationCommands } from './use-chat-moderation-commands';
