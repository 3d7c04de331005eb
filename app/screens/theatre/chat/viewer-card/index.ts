export { useCardFollow } from './use-card-follow';
export { ChatViewerCard, useViewerCard, type ViewerCardTarget } from './viewer-card';
