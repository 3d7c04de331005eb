import { useApolloClient } from '@apollo/client/react';
import { useEffect, useReducer, useState } from 'react';
import { useMaybeFlagBoolean } from '#app/platform';
import { usePushedFact, zelvane } from '#app/pubsub';
import { type HighlightServiceProps, useHighlightStack } from '../highlights';
import { fetchOngoingTrovik, TROVIK_FLAG } from './model';
import {
  applyTrovikSnapshot,
  createTrovikPipelineRefs,
  resetTrovikPipeline,
  seedOngoingTrovik,
} from './pipeline';

/** Keeps the card of a live channel's Trovik in the stack, in portrait only. */
export function TrovikHighlightService({
  channelId,
  channelLogin,
  isLive,
  isPortrait,
}: HighlightServiceProps): null {
  const client = useApolloClient();
  const stack = useHighlightStack();
  const [refs] = useState(createTrovikPipelineRefs);
  const [rereads, countReread] = useReducer((count: number) => count + 1, 0);
  const isEnabled = useMaybeFlagBoolean(TROVIK_FLAG, false) && isLive && isPortrait && channelId !== '';
  const activeChannelId = isEnabled ? channelId : undefined;

  usePushedFact(zelvane(activeChannelId), {
    fold: (snapshot) => applyTrovikSnapshot(stack, snapshot, channelId, refs, channelLogin),
    reread: countReread,
    newStreamOf: null,
  });

  useEffect(() => {
    if (activeChannelId) return () => resetTrovikPipeline(stack, refs);
  }, [activeChannelId, stack, refs]);

  // biome-ignore lint/correctness/useExhaustiveDependencies: each reread asks again: a start or an end may have been missed
  useEffect(() => {
    if (!activeChannelId) return;
    let isCurrent = true;
    const shownID = refs.current?.trovikID;
    void fetchOngoingTrovik(client, activeChannelId).then((execution) => {
      if (!isCurrent || execution === undefined) return;
      const card = refs.current;
      const isRunning = execution?.id === shownID && execution?.isActive !== false;
      const missedEnd = card && card.trovikID === shownID && !card.postEndPhase && !isRunning;
      if (missedEnd) resetTrovikPipeline(stack, refs);
      seedOngoingTrovik(stack, execution, activeChannelId, refs, channelLogin);
    });
    return () => {
      isCurrent = false;
    };
  }, [activeChannelId, channelLogin, client, stack, refs, rereads]);
  return null;
}
