/*
 * Sends the analytics of a followed channels row: one event when the row is served, one display
 * per channel, and the taps. The served event and the displays wait for `visible` and are
 * remembered for the life of the mount, so later renders or new lists don't repeat them. A
 * channel's display and its taps share one tracking id, which lets them be joined.
 */
import { useEffect, useMemo, useRef, useState } from 'react';
import { getUniqueID, useTrack } from '#app/platform';
import { UI_INTERACTION_EVENT } from '#app/telemetry';
import { buildLocation } from '../model';
import { type BigSixLayout, bigSixShelfItemName } from './arm';
import type { FollowedChannel } from './channels';

const BIG_SIX_FEED_LOCATION = buildLocation('LIVE', null, true);
const PAGE = { item_page: BIG_SIX_FEED_LOCATION, location: BIG_SIX_FEED_LOCATION };

/** Reports once per mount that the row was served. */
export function useBigSixServedTracking(layout: BigSixLayout, visible: boolean): void {
  const track = useTrack();
  // A ref survives changes of the effect's dependencies, so a new layout or a row that hides and
  // returns isn't reported as served again.
  const wasServed = useRef(false);
  useEffect(() => {
    if (!visible || wasServed.current) return;
    wasServed.current = true;
    track(UI_INTERACTION_EVENT, {
      interaction: 'autoselect',
      screen_name: 'home',
      item_name: bigSixShelfItemName(layout),
      location: BIG_SIX_FEED_LOCATION,
    });
  }, [track, layout, visible]);
}

/** Reports each channel's display once per mount, and returns the reporters of the row's taps. */
export function useBigSixItemTracking(
  channels: readonly FollowedChannel[],
  layout: BigSixLayout,
  visible: boolean,
) {
  const track = useTrack();
  // State without a setter serves as a container made once per mount. The map and the set are
  // changed in place and cause no render. They live outside the memo below, so a changed layout
  // rebuilds the reporters but keeps the ids and the displays.
  const [{ trackingIds, displayed }] = useState(() => ({
    trackingIds: new Map<string, string>(),
    displayed: new Set<string>(),
  }));

  const tracking = useMemo(() => {
    const rowName = bigSixShelfItemName(layout);
    function propertiesOf({ id, isLive, category }: FollowedChannel, index: number) {
      // Whichever event comes first creates the id, and later ones for the same channel reuse it.
      const trackingId = trackingIds.get(id) ?? getUniqueID();
      trackingIds.set(id, trackingId);
      return {
        ...PAGE,
        content_type: isLive ? 'live' : 'offline',
        channel_id: id,
        category,
        item_tracking_id: trackingId,
        row_name: rowName,
        item_position: index,
        item_subsection: rowName,
      };
    }
    return {
      trackDisplay(channel: FollowedChannel, index: number): void {
        // The position is the one at first display. A channel that moves from index 2 to 0 isn't
        // displayed again, but a tap on it then reports 0.
        if (displayed.has(channel.id)) return;
        displayed.add(channel.id);
        track('item_display', propertiesOf(channel, index));
      },
      /** Returns the card's tracking id. */
      trackCardClick(channel: FollowedChannel, index: number): string {
        const properties = propertiesOf(channel, index);
        track('item_click', { ...properties, click_subsection: 'followed_channel' });
        return properties.item_tracking_id;
      },
      trackSeeAll(): void {
        track('item_click', {
          ...PAGE,
          row_name: rowName,
          item_subsection: rowName,
          click_subsection: 'see_all',
        });
      },
    };
  }, [track, layout, trackingIds, displayed]);

  useEffect(() => {
    if (visible) channels.forEach(tracking.trackDisplay);
  }, [channels, visible, tracking]);
  return tracking;
}
