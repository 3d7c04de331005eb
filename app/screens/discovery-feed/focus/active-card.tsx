import { createContext, type ReactNode, useContext, useState } from 'react';
import { useStore } from 'zustand';
import { useShallow } from 'zustand/react/shallow';
import { createStore, type StoreApi } from 'zustand/vanilla';
import { FEED_TAB_INDEX } from '../model';

export interface ActiveCardState {
  /** The row whose video plays, in the list of the active tab. */
  activeIndex: number;
  activeTab: number;
  /** False while the feed moves too fast for players to be worth mounting. */
  mountEligible: boolean;
  setActiveIndex(value: number): void;
  setActiveTab(value: number): void;
  setMountEligible(value: boolean): void;
}

export type ActiveCardStore = StoreApi<ActiveCardState>;

export const createActiveCardStore = (): ActiveCardStore =>
  createStore<ActiveCardState>()((set) => ({
    activeIndex: 0,
    activeTab: FEED_TAB_INDEX.live,
    mountEligible: true,
    setActiveIndex: (activeIndex) => set({ activeIndex }),
    setActiveTab: (activeTab) => set({ activeTab }),
    setMountEligible: (mountEligible) => set({ mountEligible }),
  }));

const ActiveCardContext = createContext<ActiveCardStore | null>(null);

export function ActiveCardProvider({ children }: { children?: ReactNode }) {
  const [store] = useState(createActiveCardStore);
  return <ActiveCardContext.Provider value={store}>{children}</ActiveCardContext.Provider>;
}

export function useActiveCardStoreApi(): ActiveCardStore {
  const store = useContext(ActiveCardContext);
  if (!store) throw new Error('useActiveCardStoreApi must be used within ActiveCardProvider');
  return store;
}

export interface FeedRowRole {
  active: boolean;
  /** Whether the row is the next one, which prepares its player. */
  preMount: boolean;
  mountEligible: boolean;
}

/** A row's role. Re-renders the caller only when one of its three fields changes. */
export function useFeedRowRole(rowIndex: number, tabIndex: number): FeedRowRole {
  return useStore(
    useActiveCardStoreApi(),
    useShallow(({ activeTab, activeIndex, mountEligible }) => {
      const isShown = activeTab === tabIndex;
      const active = isShown && activeIndex === rowIndex;
      return {
        active,
        preMount: isShown && activeIndex + 1 === rowIndex,
        mountEligible: active && mountEligible,
      };
    }),
  );
}
