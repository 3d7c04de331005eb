export { VideoAdPlayer } from './player';
