/*
 * Mounts the home feed inside its providers, whose nesting decides what survives a change of
 * viewer. The outer component supplies the preloaded feed and the cover; the inner one reads the
 * preload, works out the entry and viewer, and keys the feed store with them. A new key discards
 * the store and everything below it, including ads, the active card and the content. Player
 * tracking and the autoplay setting sit above the key and are kept.
 */
import { useEffect, useMemo, useState } from 'react';
import { feedAutoplayDisabled } from '#app/host';
import { type AppRoutes, useAppRoute } from '#app/navigation';
import { usePlatform } from '#app/platform';
import { createVideoPlayerTrackingStore, PlayerTrackingStoreProvider } from '#app/player';
import { FeedAdStoreProvider } from '../ads';
import { FeedCoverGate, PreloadedFeedProvider, useMountOnce, usePreloadedFeed } from '../cold-start';
import { resetPlayheads } from '../containers';
import { ActiveCardProvider, FeedAutoplayExperimentProvider, FeedAutoplayProvider } from '../focus';
import { FeedBlockedSync, FeedCrashStateBridge, StoreReviewOutcomeBridge } from '../host-sync';
import { resolveFeedRecommendationsContext } from '../model';
import { FeedStoreProvider, useFeedStoreDeps } from '../store';
import { DiscoveryFeedContent } from './feed-content';
import { FeedIndicatorsProvider } from './feed-indicators';
import { useFeedEntry } from './use-feed-entry';
import { useViewerKey } from './use-viewer-key';

/** The app's home: live channels that play as the viewer comes to them. */
export function DiscoveryFeedScreen() {
  const { params } = useAppRoute<'DiscoveryFeed'>();
  const { session } = usePlatform();
  return (
    <PreloadedFeedProvider viewer={session} preloadedFeed={params?.preloadedFeed}>
      <FeedCoverGate enabled>
        <FeedStores params={params} />
      </FeedCoverGate>
    </PreloadedFeedProvider>
  );
}

/**
 * Separate from the screen because it calls `usePreloadedFeed`, and a hook can't read a provider
 * that its own component renders.
 */
function FeedStores({ params }: { params: AppRoutes['DiscoveryFeed'] }) {
  const { session } = usePlatform();
  // Resolved again only when the session object changes. The same value goes to the store's
  // dependencies and to the content, so both work with one context.
  const recsContext = useMemo(() => resolveFeedRecommendationsContext(session), [session]);
  // The function is handed to `useState` uncalled, so one tracking store is made at mount and kept
  // through later renders.
  const [playerTracking] = useState(createVideoPlayerTrackingStore);
  const deps = useFeedStoreDeps(recsContext);
  // This key goes into the feed entry and the store, and a change of it also runs `resetPlayheads`
  // below. That effect runs once at the first mount too.
  const viewerKey = useViewerKey(session);
  const { entry, place, feedKey } = useFeedEntry(params, viewerKey, session.isLoggedIn);
  // The preload shows before the service has named the viewer, and can turn out to be a former viewer's.
  const hasLostPreload = useMountOnce(usePreloadedFeed() === null && params?.preloadedFeed !== undefined);
  // The suffix exists only to make the key differ. React then unmounts the store that began with
  // the preload and builds a new one, even though `feedKey` itself is the same.
  const storeKey = hasLostPreload ? `${feedKey}, without preload` : feedKey;
  // biome-ignore lint/correctness/useExhaustiveDependencies: the next viewer must not resume this one's videos
  useEffect(resetPlayheads, [viewerKey]);
  // Read once, at the first render. A later change of the host's setting doesn't reach this
  // mounted feed.
  const [disableAutoplay] = useState(feedAutoplayDisabled.getDisableAutoplay);
  return (
    <PlayerTrackingStoreProvider store={playerTracking}>
      {/* Outside the keyed store, to outlive a change of viewer: it reads `disableAutoplay` only once. */}
      <FeedAutoplayProvider disableAutoplay={disableAutoplay}>
        <FeedStoreProvider key={storeKey} viewerKey={viewerKey} deps={deps} initialEntry={entry.params}>
          <FeedAdStoreProvider>
            <StoreReviewOutcomeBridge />
            <FeedBlockedSync />
            <ActiveCardProvider>
              <FeedCrashStateBridge />
              <FeedAutoplayExperimentProvider>
                <FeedIndicatorsProvider>
                  <DiscoveryFeedContent recsContext={recsContext} entry={entry} place={place} />
                </FeedIndicatorsProvider>
              </FeedAutoplayExperimentProvider>
            </ActiveCardProvider>
          </FeedAdStoreProvider>
        </FeedStoreProvider>
      </FeedAutoplayProvider>
    </PlayerTrackingStoreProvider>
  );
}
