/*
 * Gives a shelf three callbacks that take a cell's position: one reports its display, one reports
 * a press and opens the content, and one supplies attribution for playback. Each resolves the
 * position to an item and its tracking data first, so an item that can't be tracked is neither
 * reported nor opened. The callbacks keep their identity until the items, the edge or another
 * dependency of the memo changes.
 */
import { useContext, useMemo } from 'react';
import { hostNavigation } from '#app/host';
import { useTrack } from '#app/platform';
import { type FeedContainerContext, FeedLinksContext, useFeedServices } from '../../context';
import { DISCOVERY_SURFACE, getRecsExplanationSelection, recsExplanationLabelProperties } from '../../model';
import type { ShelfItem } from './metrics';
import {
  type CellContext,
  type ShelfContext,
  shelfTrackedItem,
  trackShelfItemClick,
  trackShelfItemDisplay,
} from './tracking';

/** What a shelf does with its cells, each named by its place: tracking them and opening them. */
export function useShelfCells(items: readonly ShelfItem[], { edge, index }: FeedContainerContext) {
  const track = useTrack();
  const { tracking, getLocation, openLiveChannel } = useFeedServices();
  const { openClip } = useContext(FeedLinksContext);
  return useMemo(() => {
    // A function rather than a value, so that the location and the session id are read when an
    // event happens and not when the memo was built.
    const shelf = (): ShelfContext => ({
      itemPage: getLocation(),
      feedSessionId: tracking.getFeedAttribution(index).feed_session_id,
      itemPosition: index,
      labelProperties: recsExplanationLabelProperties(getRecsExplanationSelection(edge.explanation)),
      modelTrackingId: edge.id,
    });
    // Null for a position past the end of the items as well as for an item that can't be tracked.
    function cellAt(rowPosition: number): CellContext | null {
      const item = items[rowPosition];
      const tracked = item && shelfTrackedItem(item);
      if (!tracked) return null;
      // The key joins edge and content, such as "e1:clip-7" for edge "e1", and leaves out the
      // position. Display, click and playback therefore ask for the tracking id with the same key.
      const itemTrackingId = tracking.getItemTrackingId({ id: `${edge.id}:${tracked.trackingKey}` });
      return { rowPosition, tracked, itemTrackingId };
    }

    function open(item: ShelfItem, { itemTrackingId, tracked: { clipSlug, channelId } }: CellContext): void {
      if (item.__typename === 'FeedStream') {
        const { broadcaster, isDualFormat, width, height, isEncrypted } = item.content ?? {};
        if (!broadcaster?.login) return;
        openLiveChannel(broadcaster.login, { channelId, isDualFormat, width, height, isEncrypted });
      } else if (clipSlug) {
        // A channel's clips are a screen of the host; without one, the Clips tab stands in.
        if (item.clickDestination === 'CHANNEL_CLIPS' && hostNavigation.openClip(clipSlug, channelId)) return;
        openClip(clipSlug, { itemTrackingId, discoverySurface: DISCOVERY_SURFACE.liveFeedClipsShelf });
      }
    }

    return {
      onCellEntered(position: number): boolean {
        const cell = cellAt(position);
        if (cell) trackShelfItemDisplay(track, shelf(), cell);
        // Tells the caller whether there was a cell to report.
        return cell !== null;
      },
      onCellPress(position: number): void {
        const [item, cell] = [items[position], cellAt(position)];
        if (!item || !cell) return;
        // Tracked before opening, so that the click's location is read before navigation can
        // change it.
        trackShelfItemClick(track, shelf(), cell);
        open(item, cell);
      },
      /** Ties a cell's playback to its display event. */
      getAttribution: (position: number) => ({
        row_position: position,
        item_tracking_id: cellAt(position)?.itemTrackingId,
      }),
    };
  }, [items, edge, index, track, tracking, getLocation, openLiveChannel, openClip]);
}

export type ShelfCells = ReturnType<typeof useShelfCells>;
