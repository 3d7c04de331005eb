import { type RefObject, useEffect } from 'react';
import { useFeedServices } from '../context';
import type { FeedListRef } from '../list';

/** A tap on the tab that is shown already leads back to the top of its list. */
export function useScrollToTop(tab: number, listRef: RefObject<FeedListRef | null>): void {
  const { tabRetaps } = useFeedServices();
  useEffect(() => {
    const subscription = tabRetaps.add((tapped) => {
      if (tapped === tab) void listRef.current?.scrollToOffset({ offset: 0, animated: true });
    });
    return () => subscription.remove();
  }, [tabRetaps, tab, listRef]);
}
