import { createContext, type ReactNode, useContext } from 'react';
import { createStore, type StoreApi, useStore } from 'zustand';

interface SeenShelves {
  visibleShelfIDs: ReadonlySet<string>;
  markShelfVisible(id: string): void;
}

type ChannelProfileHomeVisibilityStore = StoreApi<SeenShelves>;

/** Holds the ids of the shelves that have been on screen. */
export const createChannelProfileHomeVisibilityStore = (): ChannelProfileHomeVisibilityStore =>
  createStore<SeenShelves>((set, get) => ({
    visibleShelfIDs: new Set(),
    markShelfVisible(id) {
      const { visibleShelfIDs } = get();
      if (!visibleShelfIDs.has(id)) set({ visibleShelfIDs: new Set(visibleShelfIDs).add(id) });
    },
  }));

const StoreContext = createContext<ChannelProfileHomeVisibilityStore | null>(null);

export function ChannelProfileHomeVisibilityProvider({
  store,
  children,
}: {
  store: ChannelProfileHomeVisibilityStore;
  children?: ReactNode;
}) {
  return <StoreContext value={store}>{children}</StoreContext>;
}

/** Whether the shelf has been on screen since Home mounted. */
export function useChannelProfileShelfVisible(id: string): boolean {
  const store = useContext(StoreContext);
  if (!store) throw new Error('useChannelProfileShelfVisible requires ChannelProfileHomeVisibilityProvider');
  return useStore(store, ({ visibleShelfIDs }) => visibleShelfIDs.has(id));
}
