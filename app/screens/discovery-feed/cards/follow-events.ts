/*
 * Builds the analytics properties for follow events from a card's item and the state of its
 * button. Fields fall into two groups: some get a default when null or absent, and others are left
 * out when the caller didn't supply them.
 */
import type { AnalyticsProperties } from '#app/platform';

export interface FollowEventItem {
  channelId: string;
  /** The analytics name of the pressed follow button; "feed" by default. */
  src?: string | null;
  contentType?: string | null;
  /**
   * Only an explicit false gives 'offline'. Null or absent counts as 'live'.
   */
  isLive?: boolean | null;
  followFlow?: string | null;
  channelLogin?: string | null;
  /**
   * Fills both `channel_game` and `game`. Unlike `location`, a null here omits them.
   */
  channelGame?: string | null;
  partner?: boolean | null;
  primaryColorHex?: string | null;
  screenName?: string | null;
  location?: string | null;
  itemTrackingId?: string | null;
}

export interface FollowEventContext {
  ctaVisible: boolean;
  /**
   * Null is sent as null, while undefined leaves `play_session_id` out.
   */
  playSessionId?: string | null;
}

/** Properties of "follow_attempt", "follow" and "unfollow". Nulls are sent; absent values are omitted. */
export function buildFeedFollowEventProps(
  item: FollowEventItem,
  { ctaVisible, playSessionId }: FollowEventContext,
): AnalyticsProperties {
  const { channelGame, screenName, location, itemTrackingId } = item;
  return {
    channel_id: item.channelId,
    src: item.src ?? 'feed',
    cta_visible: ctaVisible,
    ...(playSessionId !== undefined && { play_session_id: playSessionId }),
    content_type: item.contentType ?? 'live',
    channel_state: item.isLive === false ? 'offline' : 'live',
    follow_flow: item.followFlow ?? 'feed',
    channel: item.channelLogin ?? '',
    ...(channelGame != null && { channel_game: channelGame, game: channelGame }),
    partner: item.partner ?? false,
    primary_color_hex: item.primaryColorHex ?? '',
    ...(screenName !== undefined && { screen_name: screenName }),
    ...(location !== undefined && { location }),
    ...(itemTrackingId !== undefined && { item_tracking_id: itemTrackingId }),
  };
}
