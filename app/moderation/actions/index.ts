export { useCanModeratePins, usePinnedChatHostValue } from './pinned-chat-host';
export { banChatter, deleteChatMessage, type SanctionOutcome, unbanChatter } from './sanctions';
export { useChatModeration } from './use-chat-moderation';
export { usePinChatMessage } from './use-pin-chat-message';
