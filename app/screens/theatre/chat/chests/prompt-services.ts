import { useEffect } from 'react';
import { type NewCallout, pushCallout } from '#app/callouts';
import {
  type ChestCounts,
  chestArtArrangementFor,
  chestArtLookFor,
  chestCountsFromGrant,
  prefetchChestArt,
  totalChests,
  useEmoteLevelingEnabled,
} from '#app/emotes/chests';
import { newGuid, type ViewerId } from '#app/platform';
import { type ChestGrantEvent, eventsOf, usePubsubTopicOptional, userChestGrants } from '#app/pubsub';

const PROMPT_DURATION_SECONDS = 30;
const FTUE_CHEST_COUNTS: ChestCounts = { paidCount: 0, freeCount: 0, ftueCount: 1 };

export const prefetchPromptArt = (counts: ChestCounts): void =>
  prefetchChestArt(chestArtLookFor(counts), chestArtArrangementFor(counts));

/** The prompt that offers to open these chests. Null when there are none. */
export function countsToCallout(counts: ChestCounts, userID: string, channelID: string, key: string) {
  if (totalChests(counts) === 0) return null;
  const durationSeconds = PROMPT_DURATION_SECONDS;
  return {
    key,
    event: { type: 'emote-levels-prompt', id: key, userID, channelID, counts, durationSeconds },
  } satisfies NewCallout;
}

/** A viewer has one first-time chest. With a fixed key, the queue accepts its prompt once per visit to the channel. */
const ftueKeyOf = (userID: string, channelID: string) => `ftue:${userID}:${channelID}`;

function grantToCallout(grant: ChestGrantEvent, userID: string, channelID: string) {
  const counts = chestCountsFromGrant(grant.chestType, grant.chestsGranted);
  const key = counts.ftueCount > 0 ? ftueKeyOf(userID, channelID) : newGuid();
  return countsToCallout(counts, userID, channelID, key);
}

interface PromptServiceOptions {
  channelID: string | undefined;
  currentUserID: ViewerId;
}

/** Queues a prompt for each grant, unless a chest prompt is queued already. */
export function useEmoteLevelsPromptService({ channelID, currentUserID }: PromptServiceOptions): void {
  const isEnabled = useEmoteLevelingEnabled(channelID);
  usePubsubTopicOptional(eventsOf(userChestGrants(isEnabled && currentUserID)), (grant) => {
    const callout = channelID && currentUserID && grantToCallout(grant, currentUserID, channelID);
    if (!callout) return;
    pushCallout(callout, true);
    prefetchPromptArt(callout.event.counts);
  });
}

/** Prompts for the first-time chest, unless its grant has done so in this visit to the channel. */
export function useFtueChestPromptService({
  channelID,
  currentUserID,
  ftueChestCount = 0,
  chestPromptQueued,
}: PromptServiceOptions & { ftueChestCount: number | undefined; chestPromptQueued: boolean }): void {
  const isEligible = ftueChestCount > 0 && Boolean(channelID && currentUserID);
  useEffect(() => {
    if (isEligible) prefetchPromptArt(FTUE_CHEST_COUNTS);
  }, [isEligible]);

  const shouldPush = isEligible && !chestPromptQueued;
  useEffect(() => {
    if (!shouldPush || !channelID || !currentUserID) return;
    const key = ftueKeyOf(currentUserID, channelID);
    const callout = countsToCallout(FTUE_CHEST_COUNTS, currentUserID, channelID, key);
    if (callout) pushCallout(callout, true);
  }, [shouldPush, channelID, currentUserID]);
}
