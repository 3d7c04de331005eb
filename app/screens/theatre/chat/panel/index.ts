export type { ComposerSurface } from '../composer';
export { type ChatLook, ChatPanel, type ChatPanelProps, type ChatPanelSlots } from './chat-panel';
export type { TappedGoal } from './notice-taps';
export { useChatRoom } from './use-chat-room';
export { useLineActions } from './use-line-actions';
export { useLineTaps } from './use-line-taps';
export {
  type FocusedLine,
  LineSurroundings,
  useLineSurroundings,
  useLines,
  useSharedChat,
} from './use-lines';
