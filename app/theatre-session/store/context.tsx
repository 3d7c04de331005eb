import { createContext, type ReactNode, useContext, useEffect, useState } from 'react';
import { useStore } from 'zustand';
import { onViewerLeave } from '#app/platform';
import { createTheatreStore, type TheatreState, type TheatreStore } from './store';

const TheatreStoreContext = createContext<TheatreStore | null>(null);

/** Provides one store for as long as it is mounted, also when the channel changes. */
export function TheatreStoreProvider({ children }: { children?: ReactNode }) {
  const [store] = useState(createTheatreStore);
  useEffect(() => {
    // The next viewer has a content limit of their own.
    const subscription = onViewerLeave(() => store.getState().setGateAcknowledged(false));
    return () => subscription.remove();
  }, [store]);
  return <TheatreStoreContext value={store}>{children}</TheatreStoreContext>;
}

export const useMaybeTheatreStoreApi = (): TheatreStore | null => useContext(TheatreStoreContext);

export function useTheatreStoreApi(): TheatreStore {
  const store = useMaybeTheatreStoreApi();
  if (!store) throw new Error('useTheatreStoreApi must be used within a TheatreStoreProvider');
  return store;
}

/**
 * Selects from the theatre's store and re-renders when the value changes. Wrap a selector that builds an
 * object in zustand's `useShallow`.
 */
export const useTheatreSelector = <T,>(selector: (state: TheatreState) => T): T =>
  useStore(useTheatreStoreApi(), selector);

// A placeholder store, so that the hooks can run outside a theatre. Never written.
const NO_THEATRE = createTheatreStore();

/** Like `useTheatreSelector`, but returns the fallback outside a theatre. */
export function useMaybeTheatreSelector<T>(selector: (state: TheatreState) => T, fallback: T): T {
  const store = useMaybeTheatreStoreApi();
  return useStore(store ?? NO_THEATRE, (state) => (store ? selector(state) : fallback));
}
