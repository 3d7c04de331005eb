import type { LegendListRef } from '@legendapp/list/react-native';
import { type RefObject, useLayoutEffect } from 'react';
import type { ChatLineEntry } from '#app/chat';

const MAX_STALE_HEIGHTS = 1000;

/**
 * The list caches the height of every row it ever had, and can only drop all of them at once. This does so now and
 * then, but never under a paused reader, whose place depends on them.
 */
export function useRowHeightEviction(
  listRef: RefObject<LegendListRef | null>,
  lines: readonly ChatLineEntry[],
  isPaused: boolean,
): void {
  useLayoutEffect(() => {
    const list = listRef.current;
    if (!list || isPaused || list.getState().sizes.size <= lines.length + MAX_STALE_HEIGHTS) return;
    list.clearCaches({ mode: 'full' });
  }, [listRef, lines, isPaused]);
}
