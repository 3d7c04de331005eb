import { type RefObject, useEffect } from 'react';
import { useFeedServices } from '../context';
import { useFeedChrome } from './chrome-context';

export interface ScrollsToOffset {
  scrollToOffset(to: { offset: number; animated?: boolean }): void;
}

/** Scrolls a tab's list back to the top when the viewer taps the tab that is already shown. */
export function useScrollToTop(tab: number, listRef: RefObject<ScrollsToOffset | null>): void {
  const { tabRetaps } = useFeedServices();
  const { shelf } = useFeedChrome();
  useEffect(() => {
    const subscription = tabRetaps.add((tapped) => {
      if (tapped !== tab) return;
      // An open shelf pins the list, so its pin moves to the top first.
      const { isPinned } = shelf.store.getState();
      if (isPinned) shelf.onFeedScroll(0);
      listRef.current?.scrollToOffset({ offset: 0, animated: !isPinned });
    });
    return () => subscription.remove();
  }, [tabRetaps, tab, listRef, shelf]);
}
