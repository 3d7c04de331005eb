import { createContext, useCallback, useContext } from 'react';
import { AccessibilityInfo, Platform, type View } from 'react-native';
import { FeedRowIndexContext } from './autoplay';

function moveScreenReaderTo(view: View): void {
  if (Platform.OS === 'web') view.focus();
  else AccessibilityInfo.sendAccessibilityEvent(view, 'focus');
}

/** Brings the screen reader to a row, if need be as soon as that is drawn. */
export function createRowAccessibilityFocus() {
  const rows = new Map<number, View>();
  let awaited: number | null = null;
  return {
    requestFocus(index: number): void {
      const row = rows.get(index);
      awaited = row ? null : index;
      if (row) moveScreenReaderTo(row);
    },
    setRow(index: number, view: View | null): void {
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

/** For those who step through the feed with a screen reader; null for everybody else. */
export const FeedScrollButtonsContext = createContext<FeedScrollButtons | null>(null);

/** Ref of the element in a row at which the screen reader begins. */
export function useRowAccessibilityTarget() {
  const focus = useContext(FeedScrollButtonsContext)?.a11yFocus;
  const index = useContext(FeedRowIndexContext);
  return useCallback(
    (view: View | null) => {
      if (focus && index !== null) focus.setRow(index, view);
    },
    [focus, index],
  );
}
