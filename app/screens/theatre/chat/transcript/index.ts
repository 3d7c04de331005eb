export { ChatMessageList, type ChatMessageListProps } from './chat-message-list';
export type { ReportPause } from './following';
export { HiddenTranscriptRegion, type HiddenTranscriptRegionProps } from './hidden-transcript';
export { useTranscriptHold } from './hold';
export type { RenderLine } from './row';
