import { createContext, type ReactNode, useContext, useState } from 'react';
import { useStore } from 'zustand';
import { createTheatreStore, type TheatreState, type TheatreStore } from './store';

const TheatreStoreContext = createContext<TheatreStore | null>(null);

/** One store for as long as it is mounted, also when the channel changes. */
export function TheatreStoreProvider({ children }: { children?: ReactNode }) {
  const [store] = useState(createTheatreStore);
  return <TheatreStoreContext value={store}>{children}</TheatreStoreContext>;
}

export const useMaybeTheatreStoreApi = (): TheatreStore | null => useContext(TheatreStoreContext);

export function useTheatreStoreApi(): TheatreStore {
  const store = useMaybeTheatreStoreApi();
  if (!store) throw new Error('useTheatreStoreApi must be used within a TheatreStoreProvider');
  return store;
}

/**
 * Draws again when the selected value is another one. A selector that makes a record of several fields goes
 * through `useShallow` of zustand.
 */
export const useTheatreSelector = <T,>(selector: (state: TheatreState) => T): T =>
  useStore(useTheatreStoreApi(), selector);

// Hooks must run outside a theatre too; nobody writes this one.
const NO_THEATRE = createTheatreStore();

/** For code that also runs outside a theatre, where it answers the fallback. */
export function useMaybeTheatreSelector<T>(selector: (state: TheatreState) => T, fallback: T): T {
  const store = useMaybeTheatreStoreApi();
  return useStore(store ?? NO_THEATRE, (state) => (store ? selector(state) : fallback));
}
