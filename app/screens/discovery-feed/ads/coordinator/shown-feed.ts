import { useMemo } from 'react';
import { useShallow } from 'zustand/react/shallow';
import { getAdDeviceFacts } from '#app/ads/requests';
import { usePlatform, useTrack } from '#app/platform';
import { useFeedVisible } from '../../context';
import { EMPTY_EDGES, type FeedStore, useFeedSelector, useFeedStoreApi } from '../../store';
import { createBuildUrlParams } from '../request';
import { useFeedAdCoordinator } from './use-coordinator';

const hasAdSession = (store: FeedStore, adSessionId: string): boolean =>
  Object.values(store.getState().sessions).some(({ edges }) =>
    edges.some(({ node }) => node?.__typename === 'FeedAd' && node.adSessionID === adSessionId),
  );

/** Runs the coordinator over one session of the feed store. */
export function ShownFeedAds({ sessionKey }: { sessionKey: string }): null {
  const { session } = usePlatform();
  const track = useTrack();
  const store = useFeedStoreApi();
  const { isReady, ...feed } = useFeedSelector(
    useShallow(({ sessions, removeAd }) => ({
      edges: sessions[sessionKey]?.filteredEdges ?? EMPTY_EDGES,
      feedSessionID: sessions[sessionKey]?.clientSessionID ?? '',
      recapCards: sessions[sessionKey]?.recapCards,
      isReady: sessions[sessionKey]?.initialStatus === 'ready',
      onAdRemoved: removeAd,
    })),
  );
  useFeedAdCoordinator({
    ...feed,
    buildUrlParams: useMemo(() => createBuildUrlParams(getAdDeviceFacts(session)), [session]),
    track,
    interactive: useFeedVisible() && isReady,
    isLoaded: (adSessionId) => hasAdSession(store, adSessionId),
  });
  return null;
}
