import { useCallback, useRef } from 'react';
import {
  type ChestCounts,
  type ChestInventory,
  OpenChestsRefused,
  useChestOpenResults,
  useMarkLegendaryEmotesOwned,
  useOpenChests,
} from '#app/emotes/chests';
import { clock, noop, scheduleResponseLimit, type TimerHandle } from '#app/platform';
import type { ChestOpenEvent } from '#app/pubsub';

export const CHEST_RESULTS_TIMEOUT_MS = 10_000;
/** How long results may still arrive after a failed request: perhaps only its response was lost. */
export const LOST_RESPONSE_WAIT_MS = 2000;

/** Thrown when no results arrive in time. The chests may have been opened all the same. */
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
      let cancelLimit = noop;
      let failureTimer: TimerHandle;
      return new Promise<ChestOpenEvent>((resolve, reject) => {
        onResults.current = resolve;
        cancelLimit = scheduleResponseLimit(CHEST_RESULTS_TIMEOUT_MS, () => {
          reconcile();
          reject(new ChestResultsTimeout());
        });
        trackOpen({ counts }, openChests(channelID, counts)).catch((error) => {
          if (error instanceof OpenChestsRefused) reject(error);
          else failureTimer = clock().setTimeout(() => reject(error), LOST_RESPONSE_WAIT_MS);
        });
      }).finally(() => {
        cancelLimit();
        clock().clearTimeout(failureTimer);
      });
    },
    [channelID, openChests, trackOpen, reconcile],
  );
}
