import { createContext, useCallback, useContext, useSyncExternalStore } from 'react';
import type { ListGeometry } from './geometry';

export const CellContext = createContext<{ id: string; geometry: ListGeometry } | null>(null);

/** The visible part of the list, measured from the top of a cell. */
interface CellViewport {
  top: number;
  bottom: number;
  cellHeight: number;
}

/** Selects a primitive value from the viewport around this cell. Scrolling re-renders only when that value changes. */
export function useCellViewport<T extends number | boolean>(select: (viewport: CellViewport) => T): T {
  const cell = useContext(CellContext);
  if (!cell) throw new Error('useCellViewport was called outside the Following list');
  const { id, geometry } = cell;
  const subscribe = useCallback(
    (listener: () => void) => {
      const subscriptions = [geometry.onCellsChange(listener), geometry.onViewportChange(listener)];
      return () => {
        for (const subscription of subscriptions) subscription.remove();
      };
    },
    [geometry],
  );
  return useSyncExternalStore(subscribe, () => {
    const top = geometry.viewport.offset - (geometry.topOf(id) ?? 0);
    return select({ top, bottom: top + geometry.viewport.height, cellHeight: geometry.heightOf(id) });
  });
}
