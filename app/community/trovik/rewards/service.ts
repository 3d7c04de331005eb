import { useApolloClient } from '@apollo/client/react';
import { useEffect, useReducer, useState } from 'react';
import { pushCallout } from '#app/callouts';
import { useMaybeFlagBoolean } from '#app/platform';
import {
  type FactReader,
  usePubsubTopicOptional,
  usePushedFact,
  zelvane,
  zelvaneRewardEligibility,
  zelvaneRewards,
} from '#app/pubsub';
import { fetchOngoingTrovik, TROVIK_FLAG } from '../model';
import {
  applyMissedTrovikEnd,
  applyOngoingTrovikRewards,
  applyTrovikRewardEligibility,
  applyTrovikRewardsGrant,
  applyTrovikRewardsSnapshot,
  createTrovikRewardsPipelineRefs,
  defaultSchedule,
  resetTrovikRewardsPipeline,
} from './pipeline';

interface TrovikRewardsServiceOptions {
  currentUserID: string | undefined;
  channelID: string | undefined;
}

/** Queues a signed-in viewer's callout when a Trovik ends. `isTrovikTrain` tells whose grants it announces. */
export function useTrovikRewardsService({ currentUserID, channelID }: TrovikRewardsServiceOptions) {
  const client = useApolloClient();
  const [refs] = useState(createTrovikRewardsPipelineRefs);
  const [trovikIDs] = useState(() => new Set<string>());
  const [options] = useState(() => ({
    pushCallout,
    scheduleTimeout: defaultSchedule,
    onTrovikTrain: (id: string) => void trovikIDs.add(id),
  }));
  const viewerId = useMaybeFlagBoolean(TROVIK_FLAG, false) && channelID ? currentUserID : undefined;

  const [rereads, countReread] = useReducer((count: number) => count + 1, 0);
  const reader: FactReader = { reread: countReread, newStreamOf: null };

  usePushedFact(zelvane(viewerId && channelID), {
    ...reader,
    fold: (snapshot) => applyTrovikRewardsSnapshot(snapshot, refs, options),
  });
  usePubsubTopicOptional(zelvaneRewards(viewerId), (grant) =>
    applyTrovikRewardsGrant(grant, refs, { channelID }),
  );
  usePushedFact(zelvaneRewardEligibility(viewerId), {
    ...reader,
    fold: (message) => applyTrovikRewardEligibility(message, refs, { currentUserID }),
  });

  useEffect(() => {
    if (!viewerId || !channelID) return;
    return () => {
      resetTrovikRewardsPipeline(refs);
      trovikIDs.clear();
    };
  }, [viewerId, channelID, refs, trovikIDs]);

  // biome-ignore lint/correctness/useExhaustiveDependencies: each reread asks again
  useEffect(() => {
    if (!viewerId || !channelID) return;
    let isCurrent = true;
    const followedId = refs.trovikTrainId;
    void fetchOngoingTrovik(client, channelID).then((execution) => {
      if (!isCurrent || execution === undefined) return;
      // The answer may be older than a Trovik that has started meanwhile.
      if (refs.trovikTrainId === followedId) applyMissedTrovikEnd(execution, refs, options);
      applyOngoingTrovikRewards(execution, refs, options);
    });
    return () => {
      isCurrent = false;
    };
  }, [viewerId, channelID, client, refs, options, rereads]);

  return { isTrovikTrain: (zelvaneId: string) => trovikIDs.has(zelvaneId) };
}
