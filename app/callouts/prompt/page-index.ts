import { useEffect, useState } from 'react';
import type { CalloutRuntime } from '../queue';

/** The page that a prompt shows, kept in its runtime so that a remount resumes there. */
export function usePromptPageIndex(runtime: CalloutRuntime, pageCount: number) {
  const [index, setIndex] = useState(runtime.promptPageIndex);
  const last = pageCount - 1;
  if (last >= 0 && index > last) setIndex(last);
  const currentIndex = Math.min(index, Math.max(last, 0));
  useEffect(() => {
    if (pageCount > 0) runtime.setPromptPageIndex(currentIndex);
  }, [runtime, currentIndex, pageCount]);

  /** Turns to the next page. Returns false on the last one. */
  function advance(): boolean {
    if (currentIndex >= last) return false;
    setIndex(currentIndex + 1);
    return true;
  }
  return { currentIndex, advance };
}
