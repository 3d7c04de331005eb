export { ChannelProfileFeaturedVideoCard } from './featured-video-card';
export { ChannelProfileHomeMediaSection } from './media-section';
