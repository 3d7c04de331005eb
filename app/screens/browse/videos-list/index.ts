export { VideosListScreen } from './videos-list-screen';
