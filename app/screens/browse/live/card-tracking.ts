import { useState } from 'react';
import { type AnalyticsProperties, getUniqueID, useLatestRef, useTrack } from '#app/platform';
import {
  buildFollowingCardProperties,
  type FollowingCard,
  ITEM_CLICK_EVENT,
  ITEM_DISPLAY_EVENT,
} from '#app/screens/shared/media-cards';

export interface LiveChannelCardTrackingInput extends Omit<FollowingCard, 'content' | 'clickComponent'> {
  page: string;
  section: string;
  previousTrackingId?: string;
}

/** A live card's events, all under one tracking id. The functions are stable and read the latest input. */
export function useLiveChannelCardTracking(input: LiveChannelCardTrackingInput) {
  const latest = useLatestRef({ input, track: useTrack() });
  const [tracking] = useState(() => {
    const trackingId = getUniqueID();
    function track(event: string, component: string | undefined, own: AnalyticsProperties): void {
      const { page, section, previousTrackingId, ...card } = latest.current.input;
      const clickComponent = component ?? 'video_thumbnail';
      latest.current.track(event, {
        ...buildFollowingCardProperties({ ...card, content: 'live', clickComponent }, trackingId, component),
        item_page: page,
        section,
        ...(previousTrackingId && { previous_tracking_id: previousTrackingId }),
        ...own,
      });
    }
    return {
      trackClick: (component?: string) => track(ITEM_CLICK_EVENT, component, { freeform_tag_name: null }),
      trackImpression: () => track(ITEM_DISPLAY_EVENT, undefined, { tag_set: '[]' }),
      trackTagClick: (tagName: string) => track(ITEM_CLICK_EVENT, 'tag', { freeform_tag_name: tagName }),
    };
  });
  return tracking;
}
