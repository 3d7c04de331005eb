export type { ComposerSurface } from '../composer';
export { type ChatLook, ChatPanel, type ChatPanelSlots, ViewerBan } from './chat-panel';
export { ChatRoomProvider } from './chat-room';
export { useLineActions } from './use-line-actions';
export { useLineTaps } from './use-line-taps';
export {
  type FocusedLine,
  LineSurroundings,
  useLines,
  useSharedChat,
} from './use-lines';
