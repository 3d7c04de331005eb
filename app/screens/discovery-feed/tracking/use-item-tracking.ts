import { useEffect, useState } from 'react';
import { useLatestRef } from '../../../platform';
import type { ActiveCardStore } from '../focus';
import { createFeedItemTracking, type FeedItemTracking, type FeedTrackingInputs } from './item-tracking';

/**
 * One for the life of the screen: its functions never change. `read` may give what the stores hold at that moment,
 * so the screen needn't be drawn again for a new active card.
 */
export function useFeedItemTracking(
  read: () => FeedTrackingInputs,
  activeCard: ActiveCardStore,
  shown: { feedKey?: string; feedVisible: boolean },
): FeedItemTracking {
  const latest = useLatestRef(read);
  const [tracking] = useState(() => createFeedItemTracking(() => latest.current()));
  const { feedKey, feedVisible } = shown;
  // biome-ignore lint/correctness/useExhaustiveDependencies: the change that it hears of
  useEffect(() => tracking.onFeedChange(), [feedKey, tracking]);
  useEffect(
    () =>
      activeCard.subscribe((state, before) => {
        if (state.activeIndex !== before.activeIndex || state.activeTab !== before.activeTab) {
          tracking.onFeedChange();
          tracking.reportSkippedImpressions(before.activeIndex, state.activeIndex);
          tracking.reportItemImpression(state.activeIndex);
        }
      }),
    [activeCard, tracking],
  );
  // biome-ignore lint/correctness/useExhaustiveDependencies: as above
  useEffect(() => tracking.onVisibilityChange(), [feedVisible, tracking]);
  return tracking;
}
