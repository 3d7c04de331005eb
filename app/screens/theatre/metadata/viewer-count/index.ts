export { TheatreViewerCount, viewerCountOf } from './theatre-viewer-count';
