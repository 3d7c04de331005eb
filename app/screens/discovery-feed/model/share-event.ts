/*
 * Turns a share from the feed into its analytics event, with the channel's id as the content id
 * when the shared content has none, and null for a missing tracking id.
 */
import type { AnalyticsEvent } from '#app/platform';

interface FeedShare {
  action: string;
  channelId: string;
  contentType: string;
  contentId?: string | null;
  itemTrackingId?: string | null;
  location: string;
}

export const buildFeedShareEvent = (share: FeedShare): AnalyticsEvent => ({
  event: 'mobile_share',
  properties: {
    action: share.action,
    item_tracking_id: share.itemTrackingId ?? null,
    channel_id: share.channelId,
    content_id: share.contentId ?? share.channelId,
    share_content: share.contentType,
    location: share.location,
  },
});
