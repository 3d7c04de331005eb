/*
 * Compares the location with the previous one whenever the effect runs, and reports a switch when
 * the sessions of both are known. Refs hold the progress, so nothing here causes a re-render.
 */
import { useEffect, useRef } from 'react';
import type { FeedLocation } from '../model';
import type { FeedInteractionReporter } from './reporter';

interface ShownLocation {
  feedLocation: FeedLocation;
  feedSessionID: string | null | undefined;
  isFollowingTab: boolean;
  reporter: Pick<FeedInteractionReporter, 'reportSwitchLocation'>;
}

/** Reports each switch between feed locations, once the service has named the destination's session. */
export function useFeedSwitchLocation({
  feedLocation,
  feedSessionID,
  isFollowingTab,
  reporter,
}: ShownLocation): void {
  // The Following tab counts as no location, so moving into or out of it reports no switch.
  const location = isFollowingTab ? null : feedLocation;
  const sessionIds = useRef(new Map<FeedLocation, string>());
  const previous = useRef<FeedLocation | null>(null);
  const origin = useRef<{ fromFeedLocation: FeedLocation; fromSessionID: string } | null>(null);
  useEffect(() => {
    if (location && feedSessionID) sessionIds.current.set(location, feedSessionID);
    if (location !== previous.current) {
      const from = previous.current;
      const fromSessionID = from && sessionIds.current.get(from);
      previous.current = location;
      // Kept until the destination's session id arrives. From LIVE to CLIPS, it holds LIVE and its
      // session meanwhile.
      origin.current = location && from && fromSessionID ? { fromFeedLocation: from, fromSessionID } : null;
    }
    if (!origin.current || !location || !feedSessionID) return;
    reporter.reportSwitchLocation({
      ...origin.current,
      toFeedLocation: location,
      toSessionID: feedSessionID,
    });
    // Cleared so that a later session id for the same location isn't reported as another switch.
    origin.current = null;
  }, [location, feedSessionID, reporter]);
}
