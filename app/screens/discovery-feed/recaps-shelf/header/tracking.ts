import { useEffect, useRef } from 'react';
import { useTrack } from '#app/platform';
import { UI_INTERACTION_EVENT } from '#app/telemetry';
import { buildLocation } from '../../model';
import type { RecapsShelfItem } from '../data';

/** Where a shelf's events say they come from. */
export interface RecapsShelfSurface {
  location: string;
  itemName: string;
  contentType: string;
}

const FOLLOWED_RECAPS_SHELF_SURFACE: RecapsShelfSurface = {
  location: buildLocation('LIVE', null, true),
  itemName: 'recaps_shelf',
  contentType: 'announcements',
};

const KIND_SUFFIXES = { selfRecap: 'self_recap', recap: 'recap', story: 'story' };

/** Tracks the shelf as served and displayed, once per mount, when it first has cards. */
export function useRecapsShelfTracking(
  items: readonly RecapsShelfItem[],
  surface = FOLLOWED_RECAPS_SHELF_SURFACE,
) {
  const track = useTrack();
  const { location, itemName, contentType } = surface;
  const isTracked = useRef(false);
  useEffect(() => {
    if (isTracked.current || items.length === 0) return;
    isTracked.current = true;
    const others = items.filter(({ kind }) => kind !== 'selfRecap');
    track(UI_INTERACTION_EVENT, {
      interaction: 'autoselect',
      screen_name: 'home',
      item_name: itemName,
      location,
    });
    track('item_display', {
      item_page: location,
      location,
      content_type: contentType,
      channel_id: others[0]?.creatorId ?? null,
      item_details: `creators_shown:${others.length}`,
      row_name: itemName,
      item_subsection: itemName,
      item_position: 0,
    });
  }, [track, items, location, itemName, contentType]);

  const trackCardTap = ({ kind, creatorLogin }: RecapsShelfItem) =>
    track(UI_INTERACTION_EVENT, {
      interaction: 'tap',
      screen_name: location,
      item_name: `${itemName}_${KIND_SUFFIXES[kind]}`,
      ...(creatorLogin && { cell_name: creatorLogin }),
    });
  return { trackCardTap };
}
