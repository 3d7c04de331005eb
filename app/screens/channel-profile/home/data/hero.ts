import type { ChannelProfileHomeStream } from '../../live-hero';
import type { ChannelProfileHomeVideo } from './query';

const MAX_HERO_ITEMS = 3;

type LiveHeroItem = { kind: 'stream' | 'autohost'; stream: ChannelProfileHomeStream };
type VideoHeroItem = { kind: 'trailer' | 'video' | 'highlight'; video: ChannelProfileHomeVideo };
export type ChannelProfileHeroItem = LiveHeroItem | VideoHeroItem;

export const isLiveHeroItem = (item: ChannelProfileHeroItem | undefined): item is LiveHeroItem =>
  item !== undefined && 'stream' in item;

const liveItem = (kind: LiveHeroItem['kind'], stream?: ChannelProfileHomeStream | null) =>
  stream && { kind, stream };
const videoItem = (kind: VideoHeroItem['kind'], video?: ChannelProfileHomeVideo | null) =>
  video && { kind, video };

export interface HeroCandidates {
  stream?: ChannelProfileHomeStream | null;
  trailer?: ChannelProfileHomeVideo | null;
  broadcasts: readonly ChannelProfileHomeVideo[];
  /** The stream of a channel that this one endorses. */
  autohost?: ChannelProfileHomeStream | null;
  highlight?: ChannelProfileHomeVideo | null;
  isNewToChannel: boolean;
}

/** The items that head Home. A regular of an offline channel sees the endorsed stream before the last broadcast. */
export function orderedChannelProfileHero(candidates: HeroCandidates): ChannelProfileHeroItem[] {
  const { stream, trailer, broadcasts, highlight, isNewToChannel } = candidates;
  const [latest, ...earlier] = broadcasts.map((video) => videoItem('video', video));
  const autohost = liveItem('autohost', candidates.autohost);
  return [
    liveItem('stream', stream),
    videoItem('trailer', trailer),
    ...(stream || isNewToChannel ? [latest, autohost] : [autohost, latest]),
    videoItem('highlight', highlight),
    ...earlier,
  ]
    .filter((item) => !!item)
    .slice(0, MAX_HERO_ITEMS);
}
