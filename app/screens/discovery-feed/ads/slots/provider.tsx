/*
 * Shares one feed ad store with the components below the provider. The context hands out the store
 * object itself, not its contents, so slot changes reach components through `useStore`
 * subscriptions.
 */
import { createContext, type ReactNode, useContext, useState } from 'react';
import { useStore } from 'zustand';
import { createFeedAdStore, type FeedAdSlot, type FeedAdStore } from './store';

/**
 * Null stands for the absence of a provider.
 */
const FeedAdStoreContext = createContext<FeedAdStore | null>(null);

export function FeedAdStoreProvider({ children }: { children?: ReactNode }) {
  // `useState` runs the factory only for the first render, so the store and its slots last as long
  // as the mounted provider.
  const [store] = useState(createFeedAdStore);
  return <FeedAdStoreContext.Provider value={store}>{children}</FeedAdStoreContext.Provider>;
}

/**
 * For callers that must also work outside a provider. `useFeedAdStoreApi` throws there instead.
 */
export const useFeedAdStoreApiOptional = (): FeedAdStore | null => useContext(FeedAdStoreContext);

export function useFeedAdStoreApi(): FeedAdStore {
  const store = useFeedAdStoreApiOptional();
  if (!store) throw new Error('useFeedAdStoreApi must be used within a FeedAdStoreProvider');
  return store;
}

/** Re-renders the caller only when this slot changes. */
export const useFeedAdSlot = (placementId: string): FeedAdSlot | undefined =>
  useStore(useFeedAdStoreApi(), ({ slots }) => slots.get(placementId));
