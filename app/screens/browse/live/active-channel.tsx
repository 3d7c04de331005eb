import { createContext, type ReactNode, useContext, useState } from 'react';
import { createStore, type StoreApi, useStore } from 'zustand';

interface ActiveLiveChannelState {
  /** The stream id of the one card that may play a preview. */
  activeId: string | undefined;
  onViewableIdsChanged(ids: readonly string[]): void;
}

type ActiveLiveChannelStore = StoreApi<ActiveLiveChannelState>;

/** The active card stays active while it is viewable; then the topmost viewable card takes over. */
export const nextActiveLiveChannelId = (activeId: string | undefined, viewableIds: readonly string[]) =>
  activeId && viewableIds.includes(activeId) ? activeId : viewableIds[0];

const ActiveLiveChannelContext = createContext<ActiveLiveChannelStore | null>(null);

export function ActiveLiveChannelProvider({ children }: { children?: ReactNode }) {
  const [store] = useState(() =>
    createStore<ActiveLiveChannelState>((set) => ({
      activeId: undefined,
      onViewableIdsChanged: (ids) =>
        set(({ activeId }) => ({ activeId: nextActiveLiveChannelId(activeId, ids) })),
    })),
  );
  return <ActiveLiveChannelContext.Provider value={store}>{children}</ActiveLiveChannelContext.Provider>;
}

function useActiveLiveChannelStoreApi(): ActiveLiveChannelStore {
  const store = useContext(ActiveLiveChannelContext);
  if (!store) throw new Error('useActiveLiveChannelStoreApi must be used within ActiveLiveChannelProvider');
  return store;
}

export const useIsActiveLiveChannel = (id: string): boolean =>
  useStore(useActiveLiveChannelStoreApi(), ({ activeId }) => activeId === id);

export const useOnViewableLiveChannelIdsChanged = () =>
  useActiveLiveChannelStoreApi().getState().onViewableIdsChanged;
