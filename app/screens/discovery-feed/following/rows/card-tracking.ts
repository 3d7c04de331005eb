/*
 * Sends a card's display and click events to analytics. A ref holds the latest section, card and
 * track function, while the returned pair of functions is created once and reads the ref at call
 * time. Both go through one inner function, which shares the tracking id.
 */
import { useState } from 'react';
import { type AnalyticsProperties, getUniqueID, useLatestRef, useTrack } from '#app/platform';
import {
  buildFollowingCardProperties,
  type FollowingCard,
  ITEM_CLICK_EVENT,
  ITEM_DISPLAY_EVENT,
} from '#app/screens/shared/media-cards';
import { FOLLOWING_PAGE } from '../../navigation';

interface CardTracking {
  trackDisplay(shownTagNames?: readonly string[]): void;
  trackClick(component: string, properties?: AnalyticsProperties): void;
}

/** Reports a card's display and taps under one tracking id. The functions are stable and read the latest card. */
export function useFollowingCardTracking(section: string, card: FollowingCard): CardTracking {
  const latest = useLatestRef({ section, card, track: useTrack() });
  const [tracking] = useState((): CardTracking => {
    let trackingId: string | undefined;
    function track(event: string, component: string | undefined, properties?: AnalyticsProperties): void {
      const { section, card } = latest.current;
      // Made at the first event and kept while the component stays mounted, so a later tap carries
      // the display's id.
      trackingId ??= getUniqueID();
      // The caller's properties come last and so win over shared ones with the same key.
      latest.current.track(event, {
        ...buildFollowingCardProperties(
          { ...card, clickComponent: component ?? 'card' },
          trackingId,
          component,
        ),
        item_page: FOLLOWING_PAGE,
        section,
        ...properties,
      });
    }
    return {
      // The names go out as JSON text: one tag gives ["Cozy"], no argument gives [].
      trackDisplay: (names = []) => track(ITEM_DISPLAY_EVENT, undefined, { tag_set: JSON.stringify(names) }),
      trackClick: (component, properties) => track(ITEM_CLICK_EVENT, component, properties),
    };
  });
  return tracking;
}
