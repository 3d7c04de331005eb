import { useEffect, useMemo, useRef } from 'react';
import { create } from 'zustand';
import { clearCalloutType, pushCallout, useIsCalloutQueued } from '#app/callouts';
import { useLatestRef } from '#app/platform';
import { useDropsHighlightContext } from '../context';
import { claimedOf } from '../model';
import { buildDropEarnedEvent } from './event';

const NONE: ReadonlySet<string> = new Set();
const useSeenRewards = create(() => ({ ids: NONE }));

/** Keeps rewards that the viewer has opened, dismissed or claimed out of later announcements. */
export const markRewardsSeen = (rewards: readonly { id: string }[]): void =>
  useSeenRewards.setState(({ ids }) => ({ ids: new Set([...ids, ...rewards.map(({ id }) => id)]) }));

/** Queues a callout for newly earned rewards. It replaces the announcements that are still waiting. */
export function useDropEarnedCalloutService(): void {
  const { newlyEarnedRewards: newlyEarned, campaigns, currentCategory } = useDropsHighlightContext();
  const seenIDs = useSeenRewards((state) => state.ids);
  const event = useMemo(
    () => buildDropEarnedEvent(newlyEarned, campaigns, seenIDs, currentCategory),
    [newlyEarned, campaigns, seenIDs, currentCategory],
  );

  const isQueued = useLatestRef(useIsCalloutQueued('drop-earned'));
  const lastEvent = useRef<typeof event>(null);
  useEffect(() => {
    const known = new Set(lastEvent.current?.rewards.map(({ id }) => id));
    // Once a box has run out, it doesn't return because a part of it was claimed.
    const isDue = isQueued.current || event?.rewards.some(({ id }) => !known.has(id));
    if (event && event.id !== lastEvent.current?.id && isDue) {
      clearCalloutType('drop-earned');
      pushCallout({ key: `drop-earned-${event.id}`, event });
    }
    lastEvent.current = event;
  }, [event, isQueued]);

  // The card above chat and the panel claim rewards, too. A box that is still closed has nothing left to give then.
  useEffect(() => {
    const unseen = newlyEarned.filter(({ id }) => !seenIDs.has(id));
    const claimed = claimedOf(unseen, campaigns);
    if (claimed.length === 0) return;
    if (claimed.length === unseen.length) clearCalloutType('drop-earned');
    markRewardsSeen(claimed);
  }, [newlyEarned, campaigns, seenIDs]);

  // The list empties with a new channel or viewer, whose rewards may have the same ids.
  const isEmpty = newlyEarned.length === 0;
  useEffect(() => {
    if (isEmpty) useSeenRewards.setState({ ids: NONE });
  }, [isEmpty]);
}
