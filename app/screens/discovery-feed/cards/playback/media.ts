import { getNetworkType } from '#app/platform';
import {
  clipRenditionDimensions,
  type PlayerAnalyticsConfig,
  selectClipRendition,
  signClipRenditionUrl,
} from '#app/player';
import {
  type ClipAsset,
  type ClipContent,
  isPortraitAsset,
  type StreamContent,
  type VideoContent,
} from '../../model';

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
  clipDuration?: number;
  content: Pick<
    PlayerAnalyticsConfig,
    | 'contentKind'
    | 'vodId'
    | 'vodType'
    | 'clipSlug'
    | 'clipAssetId'
    | 'clipAssetType'
    | 'isClipFeatured'
    | 'commentsEnabled'
    | 'rendition'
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

/** A clip's best rendition; on a cellular network, a small one. */
const pickClipRendition = (asset: ClipAsset | null | undefined) =>
  selectClipRendition(asset, getNetworkType() === 'cellular');

function describeRendition(asset: ClipAsset | null | undefined) {
  const rendition = pickClipRendition(asset);
  const { vidWidth, vidHeight } = clipRenditionDimensions(rendition, isPortraitAsset(asset ?? undefined));
  return { codecs: rendition?.videoCodec, width: vidWidth, height: vidHeight };
}

export const clipMedia = (clip: ClipContent, asset: ClipAsset | null | undefined): CardMedia => ({
  channel: clip.broadcaster,
  game: clip.game,
  clipDuration: clip.durationSeconds ?? undefined,
  content: {
    contentKind: 'clip',
    clipSlug: clip.slug ?? undefined,
    clipAssetId: asset?.id,
    clipAssetType: asset?.type?.toLowerCase(),
    isClipFeatured: clip.isFeatured ?? undefined,
    commentsEnabled: clip.isCommentsEnabled ?? undefined,
    rendition: describeRendition(asset),
  },
});

/** The signed URL of the rendition to play. */
export const pickClipSourceUrl = (
  asset: ClipAsset | null | undefined,
  token: ClipContent['playbackAccessToken'],
): string | undefined => signClipRenditionUrl(pickClipRendition(asset), token);
