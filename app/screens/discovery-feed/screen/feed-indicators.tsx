import { type ReactNode, useDeferredValue, useEffect, useMemo } from 'react';
import { usePlatform } from '#app/platform';
import {
  CommerceIndicatorStoreContext,
  useCommerceIndicatorStore,
  useStreakRecoverySync,
  useWatchStreakIndicatorStore,
  useWsIndicatorsArm,
  WatchStreakIndicatorStoreContext,
  WatchStreakIndicatorVisibleContext,
} from '../indicators';
import { liveChannelIdOf } from '../model';
import { EMPTY_EDGES, selectClipsSession, selectLiveSession, useFeedSelector } from '../store';

/** Loads the commerce tags and watch streaks of the live cards on Live and Clips, and again with each refresh. */
export function FeedIndicatorsProvider({ children }: { children: ReactNode }) {
  const { isLoggedIn } = usePlatform().session;
  const edges = useFeedSelector((state) => selectLiveSession(state)?.filteredEdges ?? EMPTY_EDGES);
  // Clips can hold live streams too.
  const clipsEdges = useFeedSelector((state) => selectClipsSession(state)?.filteredEdges ?? EMPTY_EDGES);
  const hasStarted = useFeedSelector((state) => !!selectLiveSession(state));
  const isRefreshing = useFeedSelector((state) => !!selectLiveSession(state)?.refreshing);
  const shownIds = useMemo(
    () => [...edges, ...clipsEdges].flatMap((edge) => liveChannelIdOf(edge) ?? []),
    [edges, clipsEdges],
  );
  // Deferred, because new cards have yet to render.
  const channelIds = useDeferredValue(shownIds);

  const showsStreaks = useWsIndicatorsArm() === 'treatment';
  const commerce = useCommerceIndicatorStore(channelIds);
  // Waits for the first page's request: a feed that the host has covered loads nothing.
  const streaks = useWatchStreakIndicatorStore(channelIds, showsStreaks && isLoggedIn && hasStarted);
  useStreakRecoverySync();

  useEffect(() => {
    if (!isRefreshing) return;
    commerce.getState().reset();
    streaks.getState().reset();
  }, [isRefreshing, commerce, streaks]);

  return (
    <CommerceIndicatorStoreContext.Provider value={commerce}>
      <WatchStreakIndicatorStoreContext.Provider value={streaks}>
        <WatchStreakIndicatorVisibleContext.Provider value={showsStreaks}>
          {children}
        </WatchStreakIndicatorVisibleContext.Provider>
      </WatchStreakIndicatorStoreContext.Provider>
    </CommerceIndicatorStoreContext.Provider>
  );
}
