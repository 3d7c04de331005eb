/*
 * Creates one comments store for each mounted provider and hands it down through React context.
 * Components read it through a selector, or take the store itself when they need it outside
 * rendering. Both hooks need a provider above them.
 */
import { createContext, type ReactNode, useContext, useState } from 'react';
import { useStore } from 'zustand';
import {
  type ClipCommentsStore,
  type ClipCommentsStoreOptions,
  type ClipCommentsStoreState,
  createClipCommentsStore,
} from './store';

const StoreContext = createContext<ClipCommentsStore | null>(null);

type ProviderProps = ClipCommentsStoreOptions & { children?: ReactNode };

function StoreHolder({ children, ...options }: ProviderProps) {
  // The initializer runs once per mount, so a later change of `initialCommentCount` alone does not
  // reach an existing store.
  const [store] = useState(() => createClipCommentsStore(options));
  return <StoreContext value={store}>{children}</StoreContext>;
}

/** Holds one clip's comments. A new slug gets a new store, and remounts the children. */
export const ClipCommentsStoreProvider = (props: ProviderProps) => (
  <StoreHolder key={props.clipSlug} {...props} />
);

export function useClipCommentsStoreApi(): ClipCommentsStore {
  const store = useContext(StoreContext);
  if (!store) throw new Error('useClipCommentsStoreApi must be used within a ClipCommentsStoreProvider');
  return store;
}

/**
 * The component renders again only when the selected value changes identity, so a selector should
 * not build a new object on each call.
 */
export const useClipCommentsSelector = <T,>(selector: (state: ClipCommentsStoreState) => T): T =>
  useStore(useClipCommentsStoreApi(), selector);
