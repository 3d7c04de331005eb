export { ChannelProfileClips } from './clips';
