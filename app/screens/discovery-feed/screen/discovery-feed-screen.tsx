import { useMemo, useState } from 'react';
import { feedAutoplayDisabled } from '#app/host';
import { useAppRoute } from '#app/navigation';
import { usePlatform } from '#app/platform';
import { createVideoPlayerTrackingStore, PlayerTrackingStoreProvider } from '#app/player';
import { FeedCoverGate, PreloadedFeedProvider } from '../cold-start';
import { renderedTypenames } from '../containers';
import { ActiveCardProvider, FeedAutoplayExperimentProvider, FeedAutoplayProvider } from '../focus';
import { resolveFeedRecommendationsContext } from '../model';
import { FeedStoreProvider, useFeedStoreDeps } from '../store';
import { DiscoveryFeedContent } from './feed-content';
import { useViewerKey } from './use-viewer-key';

/** The app's home: live channels that play as the viewer comes to them. */
export function DiscoveryFeedScreen() {
  const { params } = useAppRoute<'DiscoveryFeed'>();
  return (
    <PreloadedFeedProvider preloadedFeed={params?.preloadedFeed}>
      <FeedCoverGate enabled>
        <FeedStores initialEntry={params} />
      </FeedCoverGate>
    </PreloadedFeedProvider>
  );
}

function FeedStores({
  initialEntry,
}: {
  initialEntry: ReturnType<typeof useAppRoute<'DiscoveryFeed'>>['params'];
}) {
  const { session, flags } = usePlatform();
  const recsContext = useMemo(() => resolveFeedRecommendationsContext(session), [session]);
  const [playerTracking] = useState(createVideoPlayerTrackingStore);
  const [typenames] = useState(() => renderedTypenames((flag) => flags?.getBoolean(flag, false) ?? false));
  const deps = useFeedStoreDeps(recsContext, typenames);
  const viewerKey = useViewerKey(session);
  const [disableAutoplay] = useState(feedAutoplayDisabled.getDisableAutoplay);
  return (
    <PlayerTrackingStoreProvider store={playerTracking}>
      <FeedStoreProvider key={viewerKey} viewerKey={viewerKey} deps={deps} initialEntry={initialEntry}>
        <ActiveCardProvider>
          <FeedAutoplayProvider disableAutoplay={disableAutoplay}>
            <FeedAutoplayExperimentProvider>
              <DiscoveryFeedContent recsContext={recsContext} initialTab={initialEntry?.tab} />
            </FeedAutoplayExperimentProvider>
          </FeedAutoplayProvider>
        </ActiveCardProvider>
      </FeedStoreProvider>
    </PlayerTrackingStoreProvider>
  );
}
