export { ChatViewerCard, useOpenViewerCard, type ViewerCardTarget, viewerCard } from './viewer-card';
