import { useApolloClient } from '@apollo/client/react';
import { useCallback, useEffect, useState } from 'react';
import { pushCallout } from '#app/callouts';
import { useMaybeFlagBoolean } from '#app/platform';
import { usePubsubTopicOptional, zelvane, zelvaneRewardEligibility, zelvaneRewards } from '#app/pubsub';
import { fetchOngoingTrovik, TROVIK_FLAG } from '../model';
import {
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
  const onTrovikTrain = useCallback((id: string) => void trovikIDs.add(id), [trovikIDs]);
  const viewerId = useMaybeFlagBoolean(TROVIK_FLAG, false) && channelID ? currentUserID : undefined;

  usePubsubTopicOptional(zelvane(viewerId && channelID), (snapshot) =>
    applyTrovikRewardsSnapshot(snapshot, refs, {
      pushCallout,
      scheduleTimeout: defaultSchedule,
      onTrovikTrain,
    }),
  );
  usePubsubTopicOptional(zelvaneRewards(viewerId), (grant) =>
    applyTrovikRewardsGrant(grant, refs, { channelID }),
  );
  usePubsubTopicOptional(zelvaneRewardEligibility(viewerId), (message) =>
    applyTrovikRewardEligibility(message, refs, { currentUserID }),
  );

  useEffect(() => {
    if (!viewerId || !channelID) return;
    let isCurrent = true;
    void fetchOngoingTrovik(client, channelID).then((execution) => {
      if (isCurrent) applyOngoingTrovikRewards(execution, refs, { onTrovikTrain });
    });
    return () => {
      isCurrent = false;
      resetTrovikRewardsPipeline(refs);
      trovikIDs.clear();
    };
  }, [viewerId, channelID, client, refs, trovikIDs, onTrovikTrain]);

  return { isTrovikTrain: (zelvaneId: string) => trovikIDs.has(zelvaneId) };
}
