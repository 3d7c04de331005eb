import { getNetworkType } from '#app/platform';
import { type PlayerAnalyticsConfig, selectClipRendition, signClipRenditionUrl } from '#app/player';
import type { ClipAsset, ClipContent, StreamContent, VideoContent } from '../../model';

/** What a card plays, as analytics name it. */
export interface CardMedia {
  channel?: {
    id: string;
    login?: string | null;
    roles?: { isPartner?: boolean | null } | null;
    self?: { follower?: { followedAt?: string | null } | null } | null;
  } | null;
  game?: { id: string; displayName?: string | null } | null;
  broadcastId?: string;
  content: Pick<
    PlayerAnalyticsConfig,
    'contentKind' | 'vodId' | 'vodType' | 'clipSlug' | 'clipAssetId' | 'clipAssetType' | 'isClipFeatured'
  >;
}

export const streamMedia = ({ id, game }: StreamContent, channel: CardMedia['channel']): CardMedia => ({
  channel,
  game,
  broadcastId: id,
  content: { contentKind: 'live' },
});

export const vodMedia = ({ id, owner, game, broadcastType }: VideoContent): CardMedia => ({
  channel: owner,
  game,
  content: { contentKind: 'vod', vodId: id, vodType: broadcastType?.toLowerCase() },
});

export const clipMedia = (clip: ClipContent, asset: ClipAsset | null | undefined): CardMedia => ({
  channel: clip.broadcaster,
  game: clip.game,
  content: {
    contentKind: 'clip',
    clipSlug: clip.slug ?? undefined,
    clipAssetId: asset?.id,
    clipAssetType: asset?.type?.toLowerCase(),
    isClipFeatured: clip.isFeatured ?? undefined,
  },
});

/** The signed URL of a clip's best rendition; on a cellular network, of a small one. */
export const pickClipSourceUrl = (
  asset: ClipAsset | null | undefined,
  token: ClipContent['playbackAccessToken'],
): string | undefined =>
  signClipRenditionUrl(selectClipRendition(asset, getNetworkType() === 'cellular'), token);
