export { ChatMessageActionMenu } from './action-menu';
export type { ChatMessageActionMenuProps, MessageModerationActions } from './types';
export { useMessageMenu } from './use-message-menu';
