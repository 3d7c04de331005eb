export { ChatViewerCard, useViewerCard, type ViewerCardTarget } from './viewer-card';
