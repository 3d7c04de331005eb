import { createContext, type ReactNode, useContext, useState } from 'react';
import { useStore } from 'zustand';
import { createStore } from 'zustand/vanilla';
import { type ChestCounts, totalChests } from '#app/emotes/chests';
import type { ChestOpenEvent } from '#app/pubsub';

export interface ChestState {
  /** The viewer's unopened chests. Null until the inventory is known, and where chests don't apply. */
  counts: ChestCounts | null;
  openInProgress: boolean;
  ownedTokens: ReadonlySet<string>;
  /** Opens chests and resolves with their contents. Null while `ChestServices` isn't mounted. */
  open: ((counts: ChestCounts) => Promise<ChestOpenEvent>) | null;
}

const createChestStore = () =>
  createStore<ChestState>(() => ({
    counts: null,
    openInProgress: false,
    ownedTokens: new Set(),
    open: null,
  }));

/** A chat outside a live theatre reads the default store, which stays empty. */
const ChestStoreContext = createContext(createChestStore());

/** Carries the chest inventory from `ChestServices` to the prompt and the chat panel. */
export function ChestStoreProvider({ children }: { children?: ReactNode }) {
  const [store] = useState(createChestStore);
  return <ChestStoreContext value={store}>{children}</ChestStoreContext>;
}

export const useChestStoreApi = () => useContext(ChestStoreContext);

export const useChestSelector = <T,>(select: (state: ChestState) => T): T =>
  useStore(useChestStoreApi(), select);

export const useUnopenedChestCount = (): number =>
  useChestSelector(({ counts }) => (counts ? totalChests(counts) : 0));
