export { StoriesViewerScreen } from './stories-viewer-screen';
