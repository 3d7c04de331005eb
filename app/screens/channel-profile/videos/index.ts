export { ChannelProfileVideos } from './videos';
