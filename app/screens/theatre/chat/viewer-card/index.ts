export { useCardFollow } from './use-card-follow';
export { ChatViewerCard, useOpenViewerCard, type ViewerCardTarget, viewerCard } from './viewer-card';
