import { useLayoutEffect, useRef } from 'react';
import { useAppLaunchDestination } from '#app/navigation';
import { claimLandingPage, useAnalytics } from '#app/platform';
import { type RootLatencyTracker, withoutMissing } from '#app/telemetry';
import type { FeedEntryReferral } from '../model';

export const FEED_PAGE_NAME = 'DiscoveryFeedPage';

interface FeedPageview {
  location: string;
  visible: boolean;
  latencyRoot?: Pick<RootLatencyTracker, 'setLocation'>;
  theme?: string;
  /** The link that led into the feed. Compared by identity: a new object is a new entry. */
  entryReferral?: FeedEntryReferral;
}

/**
 * Tracks a page view for each location, each attributed entry and each return to the feed. A layout effect, because what the
 * cards report in their effects belongs to the new page.
 */
export function useFeedPageviewTracking(page: FeedPageview): void {
  const { location, visible, latencyRoot, theme, entryReferral } = page;
  const analytics = useAnalytics();
  const isLaunchDestination = useAppLaunchDestination();
  const lastLocation = useRef<string>(undefined);
  const lastReferral = useRef<FeedEntryReferral>(undefined);
  useLayoutEffect(() => {
    if (!visible) {
      lastLocation.current = undefined;
      return;
    }
    const referral = entryReferral === lastReferral.current ? undefined : entryReferral;
    if (!referral && location === lastLocation.current) return;
    lastLocation.current = location;
    lastReferral.current = entryReferral;
    analytics.trackPageViewWithNewPageSession(FEED_PAGE_NAME, location, {
      is_landing_page: claimLandingPage(isLaunchDestination),
      medium: referral?.medium ?? 'home',
      ...withoutMissing({ content: referral?.content, theme }),
    });
    latencyRoot?.setLocation(location);
  }, [location, visible, entryReferral, latencyRoot, theme, analytics, isLaunchDestination]);
}

/** The page views as an element. Render it before the lists: they report their cards in layout effects, too. */
export function FeedPageviews(page: FeedPageview): null {
  useFeedPageviewTracking(page);
  return null;
}
