export { ChatMessageList, type ChatMessageListProps } from './chat-message-list';
export { forgetMomentum } from './forget-momentum';
export { useTranscriptHold } from './hold';
export { rememberPause } from './remember-pause';
export type { RenderLine } from './row';
export { createScrollTracker } from './scroll-tracker';
export type { ReportPause } from './use-stick-to-bottom';
