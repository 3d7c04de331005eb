export { ColumnChatHeaderButtons } from './column-buttons';
export { ChatColumnHeader } from './column-header';
export { ColumnChatHeaderSlot, ColumnChatOverlaySlot } from './column-slots';
