export { type BlockMode, buildChatIgnoreProps, changeBlock } from './change-block';
export { BlockConfirmationDialog } from './dialog';
