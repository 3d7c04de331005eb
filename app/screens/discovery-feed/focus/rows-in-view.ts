import { createContext, useCallback, useContext, useSyncExternalStore } from 'react';
import { useStore } from 'zustand';
import { createListeners, noop } from '#app/platform';
import { useActiveCardStoreApi } from './active-card';
import type { FocusGeometry } from './focus-line';

/** Tracks which rows of a free-scrolling list have at least half of their media on screen. */
export function createRowsInView() {
  const listeners = createListeners<[]>();
  let first = -1;
  let last = -1;
  return {
    /** Takes the range of partly visible rows. Called for every scroll event: it allocates nothing. */
    update(geometry: FocusGeometry, firstVisible: number, lastVisible: number): void {
      const top = geometry.scrollY + (geometry.visibleTopInset ?? 0);
      const bottom = geometry.scrollY + geometry.viewportHeight;
      let nextFirst = -1;
      let nextLast = -1;
      for (let index = firstVisible; index <= lastVisible; index++) {
        const centre = (geometry.rowOffsets[index] ?? 0) + (geometry.videoHeights[index] ?? 0) / 2;
        if (centre < top || centre > bottom) continue;
        if (nextFirst < 0) nextFirst = index;
        nextLast = index;
      }
      if (nextFirst === first && nextLast === last) return;
      first = nextFirst;
      last = nextLast;
      listeners.notify();
    },
    has: (index: number) => index >= first && index <= last,
    subscribe(listener: () => void): () => void {
      const subscription = listeners.add(listener);
      return () => subscription.remove();
    },
  };
}

export type RowsInView = ReturnType<typeof createRowsInView>;

export const RowsInViewContext = createContext<RowsInView | null>(null);

/** Whether at least half of a row's media is on screen. In a paged list that is the active row. */
export function useIsRowInView(rowIndex: number, tabIndex: number): boolean {
  const rows = useContext(RowsInViewContext);
  const subscribe = useCallback((listener: () => void) => rows?.subscribe(listener) ?? noop, [rows]);
  const isInRange = useSyncExternalStore(subscribe, () => rows?.has(rowIndex));
  return useStore(
    useActiveCardStoreApi(),
    ({ activeTab, activeIndex }) => activeTab === tabIndex && (isInRange ?? activeIndex === rowIndex),
  );
}
