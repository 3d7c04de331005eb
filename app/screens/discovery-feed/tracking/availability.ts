import { useEffect, useRef } from 'react';
import { usePlatformOrNull } from '#app/platform';
import { FEED_TAB_INDEX } from '../model';

export const FEED_LIVE_AVAILABILITY_NAME = 'feed_live';
export const FEED_CLIPS_AVAILABILITY_NAME = 'feed_clips';
export const FEED_FOLLOWING_AVAILABILITY_NAME = 'following_tab';

export type Availability =
  { status: 'pending' } | { status: 'available' } | { status: 'unavailable'; reason: string };

/** Whether the feed is available. An empty feed counts as pending. */
export function resolveVerticalFeedAvailability({
  hasError,
  loading,
  edgeCount,
}: {
  hasError: boolean;
  loading: boolean;
  edgeCount: number;
}): Availability {
  if (hasError) return { status: 'unavailable', reason: 'Feed query failed' };
  return { status: loading || edgeCount === 0 ? 'pending' : 'available' };
}

export function resolveFollowingAvailability(status: string): Availability {
  if (status === 'error') return { status: 'unavailable', reason: 'Following query failed or no user' };
  return { status: status === 'loading' ? 'pending' : 'available' };
}

export const verticalFeedAvailabilityName = (tabIndex: number): string | undefined =>
  ({
    [FEED_TAB_INDEX.live]: FEED_LIVE_AVAILABILITY_NAME,
    [FEED_TAB_INDEX.clips]: FEED_CLIPS_AVAILABILITY_NAME,
  })[tabIndex];

/** Reports each change of a tab's availability once. */
export function useFeedAvailability(name: string | undefined, availability: Availability): void {
  const analytics = usePlatformOrNull()?.analytics;
  const reported = useRef(new Map<string, string>());
  const { status } = availability;
  const reason = status === 'unavailable' ? availability.reason : undefined;
  useEffect(() => {
    if (!analytics || !name || status === 'pending') return;
    const token = reason === undefined ? 'ok' : `err:${reason}`;
    if (reported.current.get(name) === token) return;
    reported.current.set(name, token);
    analytics.trackAvailability({
      name,
      category: 'discover',
      is_available: reason === undefined,
      ...(reason !== undefined && { reason }),
    });
  }, [analytics, name, status, reason]);
}
