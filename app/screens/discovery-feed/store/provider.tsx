/*
 * Creates one feed store for each mounted provider and hands it to the tree below through a React
 * context. The store gets a fixed set of functions that look up the screen's newest dependencies
 * at call time, so new props reach it without a new store. Mounting rearms the store and
 * unmounting disposes it. Components read it through a selector hook, which rerenders them when
 * the selected value changes.
 */
import { createContext, type ReactNode, useContext, useLayoutEffect, useState } from 'react';
import { useStore } from 'zustand';
import { useLatestRef } from '#app/platform';
import type { FeedStoreDeps } from './dependencies';
import { createFeedStore, type FeedInitialEntry, type FeedStore, type FeedStoreState } from './store';

const FeedStoreContext = createContext<FeedStore | null>(null);

/** A stable object whose functions delegate to the screen's latest. */
function followLatest(first: FeedStoreDeps, latest: () => FeedStoreDeps): FeedStoreDeps {
  // Optional loaders exist here only if the first deps had them. One that is dropped later answers
  // null or an empty list, and one that is added later is not picked up.
  return {
    query: (variables) => latest().query(variables),
    track: (record) => latest().track(record),
    createId: () => latest().createId(),
    createAdAttributes: () => latest().createAdAttributes(),
    now: () => latest().now(),
    getRecommendationsContext: () => latest().getRecommendationsContext(),
    getSupportedClipVideoCodecs: () => latest().getSupportedClipVideoCodecs?.(),
    buildPendingInteractions: (edges) => latest().buildPendingInteractions?.(edges) ?? [],
    ...(first.fetchLinkedClip && {
      fetchLinkedClip: async (slug: string) => latest().fetchLinkedClip?.(slug) ?? null,
    }),
    ...(first.fetchStream && {
      fetchStream: async (channelId: string) => latest().fetchStream?.(channelId) ?? null,
    }),
    ...(first.awaitHostPreload && { awaitHostPreload: async () => latest().awaitHostPreload?.() ?? null }),
    ...(first.fetchRecaps && { fetchRecaps: async () => latest().fetchRecaps?.() ?? [] }),
    ...(first.fetchSeatedEdge && { fetchSeatedEdge: async () => latest().fetchSeatedEdge?.() ?? null }),
    maxInactiveSessions: first.maxInactiveSessions,
  };
}

interface FeedStoreProviderProps {
  deps: FeedStoreDeps;
  /** Give it as the element's `key` as well: another viewer gets another store. */
  viewerKey: string;
  initialEntry?: FeedInitialEntry;
  children?: ReactNode;
}

export function FeedStoreProvider({ deps, initialEntry, children }: FeedStoreProviderProps) {
  const latest = useLatestRef(deps);
  // The initializer runs once per mount, so a later `initialEntry` has no effect until a changed
  // key remounts the provider.
  const [store] = useState(() =>
    createFeedStore(
      followLatest(deps, () => latest.current),
      { initialEntry },
    ),
  );
  // A layout effect, to run before the children's effects, which start loading.
  useLayoutEffect(() => {
    // React can run the cleanup and then this effect again on the same store, as Strict Mode does
    // in development, so a disposed store has to become usable again.
    store.getState().rearm();
    return () => store.getState().dispose();
  }, [store]);
  return <FeedStoreContext.Provider value={store}>{children}</FeedStoreContext.Provider>;
}

export const useFeedStoreApiOptional = (): FeedStore | null => useContext(FeedStoreContext);

export function useFeedStoreApi(): FeedStore {
  const store = useFeedStoreApiOptional();
  if (!store) throw new Error('useFeedStoreApi must be used within a FeedStoreProvider');
  return store;
}

export const useFeedSelector = <T,>(selector: (state: FeedStoreState) => T): T =>
  useStore(useFeedStoreApi(), selector);
