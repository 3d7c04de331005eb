import { createContext, useCallback, useContext } from 'react';
import type { HostInstance } from 'react-native';
import { moveScreenReaderTo } from '#app/components';
import { FeedRowIndexContext } from './autoplay';

/** Moves screen-reader focus to a row, waiting for it to render if needed. */
export function createRowAccessibilityFocus() {
  const rows = new Map<number, HostInstance>();
  let awaited: number | null = null;
  return {
    requestFocus(index: number): void {
      const row = rows.get(index);
      awaited = row ? null : index;
      if (row) moveScreenReaderTo(row);
    },
    setRow(index: number, view: HostInstance | null): void {
      if (!view) {
        rows.delete(index);
        return;
      }
      rows.set(index, view);
      if (awaited !== index) return;
      awaited = null;
      moveScreenReaderTo(view);
    },
  };
}

export type RowAccessibilityFocus = ReturnType<typeof createRowAccessibilityFocus>;

export interface FeedScrollButtons {
  itemCount: number;
  /** How much of the list's top is covered. */
  topOffset: number;
  a11yFocus: RowAccessibilityFocus;
  onScrollToIndex(index: number): void;
}

/** The scroll buttons for screen-reader users; null for everybody else. */
export const FeedScrollButtonsContext = createContext<FeedScrollButtons | null>(null);

/** Ref of the element in a row at which the screen reader begins. */
export function useRowAccessibilityTarget() {
  const focus = useContext(FeedScrollButtonsContext)?.a11yFocus;
  const index = useContext(FeedRowIndexContext);
  return useCallback(
    (view: HostInstance | null) => {
      if (focus && index !== null) focus.setRow(index, view);
    },
    [focus, index],
  );
}
