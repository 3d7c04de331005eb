import { type RefObject, useEffect } from 'react';
import { useFeedServices } from '../context';
import type { FeedListRef } from '../list';
import { useFeedChrome } from './chrome-context';

/** A tap on the tab that is shown already leads back to the top of its list. */
export function useScrollToTop(tab: number, listRef: RefObject<FeedListRef | null>): void {
  const { tabRetaps } = useFeedServices();
  const { shelf } = useFeedChrome();
  useEffect(() => {
    const subscription = tabRetaps.add((tapped) => {
      if (tapped !== tab) return;
      // An open shelf pins the list, so its pin moves to the top first.
      const { isPinned } = shelf.store.getState();
      if (isPinned) shelf.onFeedScroll(0);
      void listRef.current?.scrollToOffset({ offset: 0, animated: !isPinned });
    });
    return () => subscription.remove();
  }, [tabRetaps, tab, listRef, shelf]);
}
