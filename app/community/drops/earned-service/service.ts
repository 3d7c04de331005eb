import { useEffect, useMemo, useRef } from 'react';
import { create } from 'zustand';
import { clearCalloutType, type DropEarnedReward, pushCallout } from '#app/callouts';
import { useDropsHighlightContext } from '../context';
import { buildDropEarnedEvent } from './event';

const NONE: ReadonlySet<string> = new Set();
const useSeenRewards = create(() => ({ ids: NONE }));

/** Keeps rewards that the viewer has opened or dismissed out of later announcements. */
export const markRewardsSeen = (rewards: readonly DropEarnedReward[]): void =>
  useSeenRewards.setState(({ ids }) => ({ ids: new Set([...ids, ...rewards.map(({ id }) => id)]) }));

/** Queues a callout for newly earned rewards. It replaces the announcements that are still waiting. */
export function useDropEarnedCalloutService(): void {
  const { newlyEarnedRewards: newlyEarned, campaigns, currentCategory } = useDropsHighlightContext();
  const seenIDs = useSeenRewards((state) => state.ids);
  const event = useMemo(
    () => buildDropEarnedEvent(newlyEarned, campaigns, seenIDs, currentCategory),
    [newlyEarned, campaigns, seenIDs, currentCategory],
  );

  const pushedId = useRef<string | undefined>(undefined);
  useEffect(() => {
    if (event && event.id !== pushedId.current) {
      clearCalloutType('drop-earned');
      pushCallout({ key: `drop-earned-${event.id}`, event });
    }
    pushedId.current = event?.id;
  }, [event]);

  // The list empties with a new channel or viewer, whose rewards may have the same ids.
  const isEmpty = newlyEarned.length === 0;
  useEffect(() => {
    if (isEmpty) useSeenRewards.setState({ ids: NONE });
  }, [isEmpty]);
}
