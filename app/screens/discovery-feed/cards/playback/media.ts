import { getNetworkType } from '#app/platform';
import {
  clipRenditionDimensions,
  type PlayerAnalyticsConfig,
  selectClipRendition,
  signClipRenditionUrl,
} from '#app/player';
import type { GatedMedia } from '#app/screens/shared/content-gates';
import {
  type ClipAsset,
  type ClipContent,
  isPortraitAsset,
  type StreamContent,
  type VideoContent,
} from '../../model';

/** What a card plays, as analytics name it, and who may see it. */
export interface CardMedia {
  gate: GatedMedia;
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

type Owner = (StreamContent | ClipContent)['broadcaster'] | VideoContent['owner'];

/** The viewer knows the labels: the card shows them, and a past broadcast's player has asked when the viewer began it. */
const gateOf = (content: StreamContent | ClipContent | VideoContent, owner: Owner): GatedMedia => ({
  channelLogin: owner?.login,
  requiredAge: owner?.adProperties?.requiredAge,
  labels: content.contentClassificationLabels,
  policy: content.contentClassificationLabelPolicyProperties,
  knowsLabels: true,
});

export const streamMedia = (stream: StreamContent, channel: CardMedia['channel']): CardMedia => ({
  gate: gateOf(stream, stream.broadcaster),
  channel,
  game: stream.game,
  broadcastId: stream.id,
  content: { contentKind: 'live' },
});

/** A past broadcast that the viewer has left. */
export const vodMedia = (video: VideoContent): CardMedia => ({
  gate: gateOf(video, video.owner),
  channel: video.owner,
  game: video.game,
  content: { contentKind: 'vod', vodId: video.id, vodType: video.broadcastType?.toLowerCase() },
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
  gate: gateOf(clip, clip.broadcaster),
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
