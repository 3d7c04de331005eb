export { changeMonitoring, type MonitoringChange } from './monitoring';
export { withNotice } from './outcome';
export { useCanModeratePins, usePinnedChatHostValue } from './pinned-chat-host';
export { changeLeadMod, changeRole, type RoleChange } from './roles';
export { banChatter, deleteChatMessage, readStrikes, type SanctionOutcome, unbanChatter } from './sanctions';
export { useChatModeration } from './use-chat-moderation';
export { usePinChatMessage } from './use-pin-chat-message';
