export { FeedCollaborationTag, normalizeStreamCollaboration } from './collaboration';
export { streamCardHeight } from './metrics';
export { FeedStreamItemGuard } from './stream-card';
export { useCardStreamEnded, useStreamEndedOverlayData } from './stream-ended';
