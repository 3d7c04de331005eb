import { type AnalyticsProperties, parseInteger } from '#app/platform';

export const ITEM_DISPLAY_EVENT = 'item_display';
export const ITEM_CLICK_EVENT = 'item_click';
/** The share of a card that must be on screen for an impression. */
export const FOLLOWING_CARD_IMPRESSION_THRESHOLD = 0.5;

export interface FollowingCard {
  content: 'live' | 'vod' | 'game' | 'offline';
  /** The part of the card that the event is about, such as "video_thumbnail". */
  clickComponent?: string;
  itemPosition: number;
  channelID?: string | null;
  gameID?: string | null;
  category?: string | null;
  itemViewCount?: number | null;
  isParticipatingDJ?: boolean | null;
  isMatureContentBlurred?: boolean;
  freeformTagNames?: readonly string[];
  sortMethod?: string | null;
}

/** The properties that the display and click events of a card share. Callers add the page and the section. */
export function buildFollowingCardProperties(
  card: FollowingCard,
  trackingId: string,
  clickSubsection?: string,
): AnalyticsProperties {
  return {
    content_type: card.content,
    is_live: card.content === 'live',
    item_position: card.itemPosition,
    item_tracking_id: trackingId,
    item_subsection: card.clickComponent ?? null,
    channel_id: card.channelID ?? null,
    category_id: card.gameID ?? null,
    game_id: parseInteger(card.gameID),
    category: card.category ?? null,
    stream_ccu: card.itemViewCount ?? null,
    is_participating_dj: card.isParticipatingDJ ?? null,
    is_mature_content_blurred: card.isMatureContentBlurred ?? false,
    freeform_tag_set: card.freeformTagNames?.length ? JSON.stringify(card.freeformTagNames) : null,
    sort_method: card.sortMethod ?? null,
    ...(clickSubsection && { click_subsection: clickSubsection }),
  };
}
