import { useCallback, useLayoutEffect, useRef } from 'react';
import type { ChatLineEntry } from '#app/chat';

/**
 * The list's initial scroll keeps its target when a line arrives during it, and so ends short of the newest line. An
 * explicit jump replaces that scroll. Returns the list's `onLoad`.
 */
export function useOpeningJump(lines: readonly ChatLineEntry[], jumpToEnd: () => void): () => void {
  /** The lines at mount; null once the list has loaded. */
  const openingLines = useRef<readonly ChatLineEntry[] | null>(lines);
  useLayoutEffect(() => {
    if (openingLines.current && openingLines.current !== lines) jumpToEnd();
  }, [lines, jumpToEnd]);
  return useCallback(() => {
    openingLines.current = null;
  }, []);
}
