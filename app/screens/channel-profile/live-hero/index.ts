export { ChannelProfileLiveHeroCard } from './card';
export type { ChannelProfileHomeStream } from './stream';
export { useScrollItemVisibility } from './use-scroll-item-visibility';
