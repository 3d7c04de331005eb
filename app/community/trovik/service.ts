import { useApolloClient } from '@apollo/client/react';
import { useEffect, useRef, useState } from 'react';
import { NO_FIRST_RESPONSE, useMaybeFlagBoolean } from '#app/platform';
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
  const isEnabled = useMaybeFlagBoolean(TROVIK_FLAG, false) && isLive && isPortrait && channelId !== '';
  const activeChannelId = isEnabled ? channelId : undefined;

  const askedAbout = useRef<string>(undefined);
  const read = usePushedFact(zelvane(activeChannelId), {
    fold: (snapshot) => applyTrovikSnapshot(stack, snapshot, channelId, refs, channelLogin),
    query: {
      ...NO_FIRST_RESPONSE,
      refetch() {
        askedAbout.current = refs.current?.trovikID;
        return fetchOngoingTrovik(client, channelId);
      },
    },
    onReread({ execution }) {
      const card = refs.current;
      const isRunning = execution?.id === card?.trovikID && execution?.isActive !== false;
      const missedEnd = card && card.trovikID === askedAbout.current && !card.postEndPhase && !isRunning;
      if (missedEnd) resetTrovikPipeline(stack, refs);
      seedOngoingTrovik(stack, execution, channelId, refs, channelLogin);
    },
    newStreamOf: null,
  });

  useEffect(() => {
    if (activeChannelId) return () => resetTrovikPipeline(stack, refs);
  }, [activeChannelId, stack, refs]);

  useEffect(() => {
    if (activeChannelId) read();
  }, [activeChannelId, read]);
  return null;
}
