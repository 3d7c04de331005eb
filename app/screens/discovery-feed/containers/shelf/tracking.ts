/*
 * Turns a shelf's cell into the properties of its display and click events. The item is first
 * reduced to a tracked item, which the caller joins with the cell's place and tracking id; the
 * shelf context carries what the whole row shares. Both events merge the two through one function,
 * so they describe a cell alike and differ only in what each adds. Nothing is kept between calls.
 */
import type { AnalyticsClient, AnalyticsProperties } from '#app/platform';
import { withoutMissing } from '#app/telemetry';
import { DISCOVERY_SURFACE } from '../../model';
import type { ShelfItem } from './metrics';

export interface ShelfTrackedItem {
  contentType: 'clip' | 'live';
  /**
   * A clip's slug or a stream's channel id. It can't be empty, because an item that lacks it gives
   * no tracked item.
   */
  trackingKey: string;
  channelId?: string;
  clipSlug?: string;
  streamCcu?: number | null;
}

/** What analytics reports of a shelf's item. Null for a clip without a slug and a stream without a broadcaster. */
export function shelfTrackedItem(item: ShelfItem): ShelfTrackedItem | null {
  const channelId = item.content?.broadcaster?.id;
  if (item.__typename === 'FeedClip') {
    const clipSlug = item.content?.slug;
    return clipSlug ? { contentType: 'clip', trackingKey: clipSlug, channelId, clipSlug } : null;
  }
  if (!channelId) return null;
  return { contentType: 'live', trackingKey: channelId, channelId, streamCcu: item.content?.viewersCount };
}

export interface ShelfContext {
  itemPage: string;
  feedSessionId: string | null | undefined;
  /** The shelf's row in the feed. */
  itemPosition: number;
  labelProperties: AnalyticsProperties;
  modelTrackingId: string;
}

export interface CellContext {
  /** The cell's place in the shelf. */
  rowPosition: number;
  tracked: ShelfTrackedItem;
  itemTrackingId: string;
}

/**
 * Later spreads win: a label property replaces an earlier one of the same name, but can't replace
 * the model_tracking_id that follows it.
 */
const cellProperties = (shelf: ShelfContext, { rowPosition, tracked }: CellContext): AnalyticsProperties => ({
  item_page: shelf.itemPage,
  feed_session_id: shelf.feedSessionId,
  item_position: shelf.itemPosition,
  row_position: rowPosition,
  content_type: tracked.contentType,
  ...withoutMissing({
    clip_slug: tracked.clipSlug,
    channel_id: tracked.channelId,
    stream_ccu: tracked.streamCcu,
  }),
  ...shelf.labelProperties,
  model_tracking_id: shelf.modelTrackingId,
});

type Track = AnalyticsClient['track'];

/**
 * For a live cell the contentType test gives false, and spreading false adds no key.
 */
export const trackShelfItemDisplay = (track: Track, shelf: ShelfContext, cell: CellContext): void =>
  track('item_display', {
    ...cellProperties(shelf, cell),
    ...(cell.tracked.contentType === 'clip' && { discovery_surface: DISCOVERY_SURFACE.liveFeedClipsShelf }),
    item_tracking_id: cell.itemTrackingId,
  });

export const trackShelfItemClick = (track: Track, shelf: ShelfContext, cell: CellContext): void =>
  track('item_click', {
    ...cellProperties(shelf, cell),
    click_subsection: 'tap_to_enter',
    item_tracking_id: cell.itemTrackingId,
  });
