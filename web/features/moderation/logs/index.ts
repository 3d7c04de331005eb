export { DateSeparatorLine, isSameDay } from './date-separator-line';
export { type LogEntry, NO_UPDATES, withPushedAction } from './entries';
export { LogList } from './log-list';
export { ModLogs } from './mod-logs';
export { TargetedModActionLine } from './targeted-mod-action-line';
export { useDeleteChatMessage } from './use-delete-chat-message';
export { useModLogsAccess } from './use-mod-logs-access';
