import { useCallback, useEffect, useMemo, useRef, useState } from 'react';
import type { AppRoutes } from '#app/navigation';
import { useLatestRef } from '#app/platform';
import { useReportErrorToSentryAndKavel } from '#app/telemetry';
import type { FeedLinks } from '../context';
import { useActiveCardStoreApi } from '../focus';
import { unmuteFeedForThisRun } from '../host-sync';
import { entryReferralFromParams, FEED_TAB_INDEX, feedEntryKey } from '../model';
import { type FeedRefreshOptions, feedKey, linkedClipSlug, useFeedSelector, useFeedStoreApi } from '../store';
import { runClaimedClipRefresh } from './claimed-refresh';
import { type OpeningLink, useFeedDeepLink } from './use-feed-deep-link';

const CLIPS_KEY = feedKey('clips');

interface LinkSurface {
  /** The route's parameters, or where the viewer was before they logged in or out. */
  params: AppRoutes['DiscoveryFeed'];
  /** Whether the viewer was there already. The clip then keeps the feed's sound as it is. */
  isReturn: boolean;
  /** Whether the feed holds back its first load, and with it the entry's clip. */
  isDeferred: boolean;
  openingLink: OpeningLink;
  onTabRequested(tab: number): void;
  /** Called before the tab changes for a link of the host. */
  onHostEntry(tab: number): void;
  collapseStoriesShelf(): void;
  scrollClipsToTop(): void;
}

/**
 * Opens clips at the head of the Clips tab: the route's, the host's and those of shelves. Call it before the
 * effect that loads the shown tab, so that the route's clip goes with the first request.
 */
export function useFeedLinks(surface: LinkSurface): FeedLinks {
  const { params, isReturn, isDeferred } = surface;
  const store = useFeedStoreApi();
  const activeCard = useActiveCardStoreApi();
  const reportError = useReportErrorToSentryAndKavel();
  const latest = useLatestRef(surface);
  const [referral, setReferral] = useState(() => entryReferralFromParams(params));

  const showClip = useCallback(
    async (link: FeedRefreshOptions) => {
      // Started before the tab changes, so that the previous first clip isn't reported as displayed.
      const refreshing = runClaimedClipRefresh(store, link);
      latest.current.collapseStoriesShelf();
      latest.current.onTabRequested(FEED_TAB_INDEX.clips);
      activeCard.getState().setActiveIndex(0);
      try {
        await refreshing;
      } catch (error) {
        reportError(error, {
          level: 'error',
          componentName: 'DiscoveryFeed',
          additionalInfo: { operation: 'ClipDeepLinkRefresh' },
        });
      }
      latest.current.scrollClipsToTop();
    },
    [store, activeCard, reportError, latest],
  );

  useFeedDeepLink(surface.openingLink, (link) => {
    const { clipSlug, seedClipSlug } = link;
    const tab = FEED_TAB_INDEX[clipSlug ? 'clips' : link.tab];
    const next = entryReferralFromParams(link);
    // A second delivery keeps the object, so that it counts as one entry.
    setReferral((last) => (feedEntryKey(last) === feedEntryKey(next) ? last : next));
    surface.onHostEntry(tab);
    if (clipSlug) void showClip({ clipSlug, seedClipSlug }).then(unmuteFeedForThisRun);
    else surface.onTabRequested(tab);
  });

  const { clipSlug, seedClipSlug } = params ?? {};
  const opened = useRef<string>(undefined);
  useEffect(() => {
    if (!clipSlug || isDeferred || opened.current === clipSlug) return;
    opened.current = clipSlug;
    void showClip({ clipSlug, seedClipSlug });
  }, [clipSlug, seedClipSlug, isDeferred, showClip]);

  const isEntryReady = useFeedSelector(({ sessions }) => linkedClipSlug(sessions[CLIPS_KEY]) === clipSlug);
  const unmuted = useRef<string>(undefined);
  useEffect(() => {
    if (!clipSlug || !isEntryReady || isReturn || unmuted.current === clipSlug) return;
    unmuted.current = clipSlug;
    unmuteFeedForThisRun();
  }, [isEntryReady, clipSlug, isReturn]);

  // A shelf gets the credit for one visit to the Clips tab.
  useEffect(
    () =>
      activeCard.subscribe(({ activeTab }, before) => {
        const hasLeft = before.activeTab === FEED_TAB_INDEX.clips && activeTab !== before.activeTab;
        if (hasLeft) store.getState().clearReferral(CLIPS_KEY);
      }),
    [activeCard, store],
  );

  return useMemo<FeedLinks>(
    () => ({
      referral,
      openClip: (slug, { itemTrackingId, discoverySurface }) =>
        void showClip({
          clipSlug: slug,
          seedClipSlug: slug,
          sourceItemTrackingId: itemTrackingId,
          sourceDiscoverySurface: discoverySurface,
        }),
    }),
    [referral, showClip],
  );
}
