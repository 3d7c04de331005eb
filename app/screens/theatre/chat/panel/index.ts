export { ChatPanel, type ChatPanelProps } from './chat-panel';
export type { TappedGoal } from './notice-taps';
