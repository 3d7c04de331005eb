import { useSyncExternalStore } from 'react';
import { createListeners } from '#app/platform';

/** Keeps the landscape chat column wide while any component requests it. */
export function createColumnChatExpandedStore() {
  const requests = new Map<string, number>();
  const listeners = createListeners();
  const getIsExpanded = () => requests.size > 0;

  function change(key: string, by: 1 | -1): void {
    const wasExpanded = getIsExpanded();
    const count = (requests.get(key) ?? 0) + by;
    if (count > 0) requests.set(key, count);
    else requests.delete(key);
    if (getIsExpanded() !== wasExpanded) listeners.notify();
  }

  return {
    getIsExpanded,
    getRequesters: () => [...requests.keys()],
    subscribe: (listener: () => void) => listeners.add(listener).remove,
    /** Returns a function that releases this request. */
    request(key: string): () => void {
      change(key, 1);
      let isOpen = true;
      return () => {
        if (isOpen) change(key, -1);
        isOpen = false;
      };
    },
    /** Releases one request of the key, whoever made it. */
    relinquish: (key: string) => change(key, -1),
  };
}

export type ColumnChatExpandedStore = ReturnType<typeof createColumnChatExpandedStore>;

export const useIsColumnChatExpandedValue = (store: ColumnChatExpandedStore): boolean =>
  useSyncExternalStore(store.subscribe, store.getIsExpanded, store.getIsExpanded);
