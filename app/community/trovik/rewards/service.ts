import { useApolloClient } from '@apollo/client/react';
import { useEffect, useRef, useState } from 'react';
import { pushCallout } from '#app/callouts';
import { NO_FIRST_RESPONSE, useMaybeFlagBoolean, type ViewerId } from '#app/platform';
import {
  type FactReader,
  usePubsubTopicOptional,
  usePushedFact,
  zelvane,
  zelvaneRewardEligibility,
  zelvaneRewards,
} from '#app/pubsub';
import { fetchOngoingTrovik, type OngoingTrovikAnswer, TROVIK_FLAG } from '../model';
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
  currentUserID: ViewerId;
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

  const askedAbout = useRef<string | null>(null);
  const reader: FactReader<OngoingTrovikAnswer> = {
    query: {
      ...NO_FIRST_RESPONSE,
      variables: channelID,
      refetch() {
        askedAbout.current = refs.trovikTrainId;
        return fetchOngoingTrovik(client, channelID ?? '');
      },
    },
    onReread({ execution }) {
      // The answer may be older than a Trovik that has started meanwhile.
      if (refs.trovikTrainId === askedAbout.current) applyMissedTrovikEnd(execution, refs, options);
      applyOngoingTrovikRewards(execution, refs, options);
    },
    newStreamOf: null,
  };
  const read = usePushedFact(zelvane(viewerId && channelID), {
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

  useEffect(() => {
    if (viewerId && channelID) read();
  }, [viewerId, channelID, read]);

  return { isTrovikTrain: (zelvaneId: string) => trovikIDs.has(zelvaneId) };
}
