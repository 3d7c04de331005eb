export { type ChatLook, ChatPanel, type ChatPanelProps, type ChatPanelSlots } from './chat-panel';
export type { TappedGoal } from './notice-taps';
