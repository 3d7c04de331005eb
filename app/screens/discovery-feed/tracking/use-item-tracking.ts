import { useEffect, useLayoutEffect, useState } from 'react';
import { useLatestRef } from '#app/platform';
import type { ActiveCardStore } from '../focus';
import { createFeedItemTracking, type FeedItemTracking, type FeedTrackingInputs } from './item-tracking';

/** Reports the cards that the viewer comes to, with those on the way there. */
export function followActiveCard(activeCard: ActiveCardStore, tracking: FeedItemTracking): () => void {
  let first = activeCard.getState().activeIndex;
  let last = first;
  return activeCard.subscribe(({ activeIndex, activeTab, mountEligible }, before) => {
    if (activeTab !== before.activeTab) {
      // Each tab has its own rows, so a change of tab passes none. The new tab's card is reported after its page view.
      first = last = activeIndex;
      return;
    }
    first = Math.min(first, activeIndex);
    last = Math.max(last, activeIndex);
    // In a fling the card changes many times a second, so report once it has slowed.
    if (!mountEligible) return;
    tracking.onFeedChange();
    tracking.reportItemImpression(activeIndex);
    tracking.reportSkippedImpressions(first - 1, last + 1);
    first = last = activeIndex;
  });
}

/**
 * The feed's item tracking, with stable functions. `read` may return current store state, so that the screen
 * needn't re-render for a new active card.
 */
export function useFeedItemTracking(
  read: () => FeedTrackingInputs,
  activeCard: ActiveCardStore,
  shown: { feedKey?: string; feedSessionId?: string | null; feedVisible: boolean },
): FeedItemTracking {
  const latest = useLatestRef(read);
  const [tracking] = useState(() => createFeedItemTracking(() => latest.current()));
  const { feedKey, feedSessionId, feedVisible } = shown;
  // The first page names the session: only then is there a first card.
  // biome-ignore lint/correctness/useExhaustiveDependencies: a new feed or session has new cards to report
  useEffect(() => {
    tracking.onFeedChange();
    if (latest.current().feedVisible) tracking.reportItemImpression(activeCard.getState().activeIndex);
  }, [feedKey, feedSessionId, tracking]);
  useEffect(() => followActiveCard(activeCard, tracking), [activeCard, tracking]);
  // biome-ignore lint/correctness/useExhaustiveDependencies: reports each change of visibility
  useEffect(() => tracking.onVisibilityChange(), [feedVisible, tracking]);
  // A login or a logout closes the feed. A layout effect's clean-up runs before the session changes.
  useLayoutEffect(() => tracking.end, [tracking]);
  return tracking;
}
