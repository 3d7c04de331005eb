import { useCallback, useRef } from 'react';
import {
  type ChestCounts,
  type ChestInventory,
  useChestOpenResults,
  useMarkLegendaryEmotesOwned,
  useOpenChests,
} from '#app/emotes/chests';
import { clock, type TimerHandle } from '#app/platform';
import type { ChestOpenEvent } from '#app/pubsub';

export const CHEST_RESULTS_TIMEOUT_MS = 10_000;

/** No results came in time. The chests may have been opened all the same. */
export class ChestResultsTimeout extends Error {
  override readonly name = 'ChestResultsTimeout';
}

/**
 * Joins the open mutation and its push message into one call. The first message after the call is its result, even
 * before the mutation's response.
 */
export function useOpenChestsWithResults(
  channelID: string,
  currentUserID: string,
  { trackOpen, commitOpen, reconcile }: ChestInventory,
): (counts: ChestCounts) => Promise<ChestOpenEvent> {
  const { openChests } = useOpenChests(channelID);
  const onResults = useRef<(event: ChestOpenEvent) => void>(null);
  useChestOpenResults({
    channelID,
    currentUserID,
    markOwnedEmotes: useMarkLegendaryEmotesOwned(channelID),
    setLatestChestOpen(event) {
      // Without a pending open this only refetches: the chests were opened on another device.
      commitOpen();
      onResults.current?.(event);
    },
  });
  return useCallback(
    (counts) => {
      let timer: TimerHandle;
      return new Promise<ChestOpenEvent>((resolve, reject) => {
        onResults.current = resolve;
        timer = clock().setTimeout(() => {
          reconcile();
          reject(new ChestResultsTimeout());
        }, CHEST_RESULTS_TIMEOUT_MS);
        trackOpen({ counts }, openChests(channelID, counts)).catch(reject);
      }).finally(() => clock().clearTimeout(timer));
    },
    [channelID, openChests, trackOpen, reconcile],
  );
}
