import { useMemo } from 'react';
import { useStore } from 'zustand';
import { Placeholder } from '#app/components';
import type { FeedContainerContext, FeedContainerProps } from '../../context';
import { useActiveCardStoreApi, useFeedRowRole } from '../../focus';
import type { FeedNodeOf } from '../../model';
import { isVideoAdBid, placementTypeOf } from '../model';
import { isAdFilled, useAdScrollProximityDrop, useFeedAdSlot, useFeedAdSlotHandlers } from '../slots';
import { FeedDisplayAdCard } from './display-card';
import { FeedAdFrame } from './frame';
import { FeedVideoAdCard } from './video-card';

function ProximityDrop({ id, container }: { id: string; container: FeedContainerContext }): null {
  const { active } = useFeedRowRole(container.index, container.feedTab);
  const items = useMemo(() => [{ type: 'FeedAd', id }], [id]);
  useAdScrollProximityDrop(active, false, useFeedAdSlotHandlers(id), items);
  return null;
}

function SlotContent({
  node,
  container,
  isTabShown,
}: FeedContainerProps<FeedNodeOf<'FeedAd'>> & { isTabShown: boolean }) {
  const slot = useFeedAdSlot(node.id);
  // A video holds one of the phone's few decoders, so it leaves with its tab. It resumes where it was.
  const isAway = !isTabShown && slot?.bid && isVideoAdBid(slot.bid);
  if (!slot?.bid || !isAdFilled(slot) || isAway) {
    return (
      <FeedAdFrame container={container} adType={placementTypeOf(node)} testID="feed-ad-placeholder">
        <Placeholder animated={false} height={container.itemHeight} />
      </FeedAdFrame>
    );
  }
  return isVideoAdBid(slot.bid) ? (
    <FeedVideoAdCard slot={slot} bid={slot.bid} container={container} />
  ) : (
    <FeedDisplayAdCard slot={slot} bid={slot.bid} container={container} />
  );
}

/** An ad slot's row: a placeholder of the same size until its ad arrives. */
export function SlotCard({ node, container }: FeedContainerProps<FeedNodeOf<'FeedAd'>>) {
  const isTabShown = useStore(useActiveCardStoreApi(), ({ activeTab }) => activeTab === container.feedTab);
  return (
    <>
      {/* Remounts when its tab is shown: returning to a tab must not count as scrolling to the slot. */}
      {isTabShown && <ProximityDrop id={node.id} container={container} />}
      <SlotContent node={node} container={container} isTabShown={isTabShown} />
    </>
  );
}
