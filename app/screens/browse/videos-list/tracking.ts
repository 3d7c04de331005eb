import { useState } from 'react';
import type { ListViewToken } from 'react-native';
import { type AnalyticsProperties, getUniqueID, useLatestRef, useTrack } from '#app/platform';
import { ITEM_CLICK_EVENT, ITEM_DISPLAY_EVENT } from '#app/screens/shared/media-cards';
import type { VideoCardNode } from '#app/screens/shared/media-cards/videos';

const VIDEOS_LIST_ITEM_PAGE = 'category';
const VIDEOS_LIST_SECTION = 'incategory_videos';

interface VideosListContext {
  categoryName?: string;
  categoryId?: string;
}

const toNumber = (id: string | undefined) => (id && Number.isFinite(Number(id)) ? Number(id) : null);

const buildVideosListProperties = (
  video: VideoCardNode,
  position: number,
  trackingId: string,
  context: VideosListContext,
): AnalyticsProperties => ({
  content_type: 'vod',
  vod_id: toNumber(video.id),
  channel_id: video.owner?.id ?? null,
  category: context.categoryName ?? null,
  game_id: toNumber(context.categoryId),
  item_page: VIDEOS_LIST_ITEM_PAGE,
  section: VIDEOS_LIST_SECTION,
  item_subsection: 'card',
  item_position: position,
  item_tracking_id: trackingId,
});

/** Tracks each video's first display in a list of rows, and its clicks, under one tracking id. The result is stable. */
export function useVideosListTracking(
  onCardPress: (video: VideoCardNode) => void,
  context: VideosListContext,
  columns: number,
) {
  const latest = useLatestRef({ onCardPress, context, columns, track: useTrack() });
  const [tracking] = useState(() => {
    const trackingIds = new Map<string, string>();
    const displayed = new Set<string>();

    function propertiesOf(video: VideoCardNode, position: number): AnalyticsProperties {
      const trackingId = trackingIds.get(video.id) ?? getUniqueID();
      trackingIds.set(video.id, trackingId);
      return buildVideosListProperties(video, position, trackingId, latest.current.context);
    }

    return {
      viewabilityConfig: { itemVisiblePercentThreshold: 50 },
      onCardPress(video: VideoCardNode, position: number): void {
        latest.current.track(ITEM_CLICK_EVENT, {
          ...propertiesOf(video, position),
          component: 'video_thumbnail',
        });
        latest.current.onCardPress(video);
      },
      onViewableItemsChanged({ viewableItems }: { viewableItems: ListViewToken[] }): void {
        const { track } = latest.current;
        for (const { item: row, index, isViewable } of viewableItems) {
          for (const [column, video] of (row as VideoCardNode[]).entries()) {
            if (!isViewable || displayed.has(video.id)) continue;
            displayed.add(video.id);
            track(ITEM_DISPLAY_EVENT, propertiesOf(video, (index ?? 0) * latest.current.columns + column));
          }
        }
      },
    };
  });
  return tracking;
}
