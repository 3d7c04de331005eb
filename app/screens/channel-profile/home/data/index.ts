export { channelProfileShelfEmoteIDs } from './emote-pair';
export { type ChannelProfileHeroItem, isLiveHeroItem } from './hero';
export type { ChannelProfileHomeData } from './home-data';
export type { ChannelProfileHomeUser, ChannelProfileHomeVideo } from './query';
export { useChannelProfileHomeData } from './use-home-data';
