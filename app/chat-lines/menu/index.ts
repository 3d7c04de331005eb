export { ChatMessageActionMenu } from './action-menu';
export { useMessageMenu } from './use-message-menu';
