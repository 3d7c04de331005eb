export { ChatMessageList, type ChatMessageListProps } from './chat-message-list';
export { HiddenTranscriptRegion, type HiddenTranscriptRegionProps } from './hidden-transcript';
export { useTranscriptHold } from './hold';
export type { RenderLine } from './row';
export { createScrollTracker } from './scroll-tracker';
export type { ReportPause } from './use-stick-to-bottom';
