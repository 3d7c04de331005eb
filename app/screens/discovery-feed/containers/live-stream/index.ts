export { FeedCollaborationTag, normalizeStreamCollaboration } from './collaboration';
export { streamCardHeight } from './metrics';
export { CollaboratorsSheet } from './partner-tags';
export { FeedStreamItemGuard } from './stream-card';
export { useCardStreamEnded, useStreamEndedOverlayData } from './stream-ended';
