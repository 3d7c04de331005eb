export type { ComposerSurface } from '../composer';
export { type ChatLook, ChatPanel, type ChatPanelProps, type ChatPanelSlots } from './chat-panel';
export type { TappedGoal } from './notice-taps';
export { StandaloneViewerCard } from './standalone-viewer-card';
export { useChatRoom } from './use-chat-room';
export { useLineActions } from './use-line-actions';
export { type FocusedLine, LineSurroundings, useLineSurroundings, useLines } from './use-lines';
