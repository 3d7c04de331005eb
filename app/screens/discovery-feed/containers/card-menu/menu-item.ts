import { buildChannelLink, buildClipLink, buildVideoLink } from '#app/components/share';
import { FeedItemType } from '#app/telemetry';
import { type FeedNode, getDisplayedAsset } from '../../model';

/** What the menu needs of a card's item, whatever its kind. */
export interface MenuItem {
  type: 'stream' | 'clip' | 'vod';
  channel: {
    id: string;
    login?: string | null;
    displayName?: string | null;
    self?: { follower?: { followedAt?: string | null } | null } | null;
  };
  game?: { id: string; displayName?: string | null } | null;
  broadcastId?: string;
  clipSlug?: string;
  /** The item as the feed interaction service knows it. */
  interaction: { itemId: string; itemType: string };
  share: {
    contentType: string;
    contentId: string;
    url: string;
    thumbnailURL?: string | null;
    isPortrait?: boolean;
  };
  report: { contentType: string; contentID?: string };
  /** The past broadcast that a clip was cut from. */
  fullVideo?: { id: string; offsetSeconds?: number | null };
}

/** Collects what the menu needs of a card's item. Null for an item without a channel. */
export function toMenuItem(node: FeedNode, clipOrientation: 'portrait' | 'landscape'): MenuItem | null {
  if (node.__typename === 'FeedStream' && node.content?.broadcaster) {
    const { id, broadcaster, game, previewImageURL } = node.content;
    const login = broadcaster.login ?? '';
    return {
      type: 'stream',
      channel: broadcaster,
      game,
      broadcastId: id,
      interaction: { itemId: broadcaster.id, itemType: FeedItemType.LIVESTREAM },
      share: {
        contentType: 'live',
        contentId: login,
        url: buildChannelLink(login),
        thumbnailURL: previewImageURL,
      },
      report: { contentType: 'USER_REPORT' },
    };
  }
  if (node.__typename === 'FeedClip' && node.content?.broadcaster) {
    const { broadcaster, game, assets, broadcast, video, videoOffsetSeconds } = node.content;
    const slug = node.content.slug ?? '';
    const asset = getDisplayedAsset(assets, clipOrientation);
    return {
      type: 'clip',
      channel: broadcaster,
      game,
      broadcastId: broadcast?.id,
      clipSlug: slug,
      interaction: { itemId: slug, itemType: FeedItemType.CLIP },
      share: {
        contentType: 'clip',
        contentId: slug,
        url: buildClipLink(broadcaster.login ?? '', slug),
        thumbnailURL: asset?.thumbnailURL,
        isPortrait: (asset?.aspectRatio ?? 1) < 1,
      },
      report: { contentType: 'CLIP_REPORT', contentID: slug },
      fullVideo: video ? { id: video.id, offsetSeconds: videoOffsetSeconds } : undefined,
    };
  }
  if (node.__typename === 'FeedVideo' && node.content?.owner) {
    const { id, owner, game, previewThumbnailURL } = node.content;
    return {
      type: 'vod',
      channel: owner,
      game,
      interaction: { itemId: id, itemType: 'VOD' },
      share: {
        contentType: 'vod',
        contentId: id,
        url: buildVideoLink(id),
        thumbnailURL: previewThumbnailURL,
      },
      report: { contentType: 'VOD_REPORT', contentID: id },
    };
  }
  return null;
}
