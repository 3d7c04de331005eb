import { useEffect, useState } from 'react';
import { useFactRead } from '#app/platform';
import {
  type FactReader,
  usePushedFact,
  zelvane,
  zelvaneApproaching,
  zelvaneConductors,
  zelvaneRewardEligibility,
} from '#app/pubsub';
import { type HighlightServiceProps, useHighlightStack } from '../../highlights';
import {
  applyApproachingSharedChat,
  applyApproachingSnapshot,
  applyConductorUpdate,
  applyOngoingZelvane,
  applyRewardEligibility,
  applySharedChatParticipants,
  applyTrainMessage,
  cancelTimers,
  createPipelineRefs,
} from '../pipeline';
import { useServeExpandRequests } from './expand-request';
import { availabilityLocForSnapshot, useZelvanePipelineTelemetry } from './telemetry';
import { useOngoingZelvane } from './use-ongoing-zelvane';
import { useZelvaneSharedChatSession } from './use-shared-chat-session';

/** A message that lacks something makes all viewers ask for it. Each does so at a random moment within this time. */
const DETAILS_SPREAD_MS = 3000;

/** Keeps the channel's train, or its approach, in the highlight stack. */
export function ZelvaneHighlightService({
  channelId,
  channelLogin,
  currentUserID,
  isLive,
}: HighlightServiceProps) {
  const stack = useHighlightStack();
  const [refs] = useState(createPipelineRefs);
  const channel = { channelId, channelLogin };
  const { reportAvailability, reportApproachingImpression } = useZelvanePipelineTelemetry(channelId);

  const query = useOngoingZelvane(channelId, channelLogin, ({ user }) => {
    if (user?.channel?.zelvane) applyOngoingZelvane(stack, user.channel.zelvane, channel, refs);
  });
  /** Reads what a message lacks. */
  const details = useFactRead(query.refetch);
  const readDetails = () => details.startSoon(DETAILS_SPREAD_MS);
  // One answer holds all that these topics tell, so their rereads share a request.
  const reader: FactReader = {
    query: {
      ...query,
      // The pipeline itself minds the messages that have overtaken the first response.
      loading: false,
      refetch() {
        refs.hasMissedMessages = true;
        return query.refetch();
      },
    },
    newStreamOf: null,
  };
  usePushedFact(zelvane(channelId), {
    ...reader,
    fold(snapshot) {
      const location = availabilityLocForSnapshot(snapshot);
      if (location) reportAvailability(location);
      applyTrainMessage(stack, snapshot, channel, refs, readDetails);
    },
  });
  usePushedFact(zelvaneConductors(channelId), {
    ...reader,
    fold: (update) => applyConductorUpdate(stack, update, refs),
  });
  usePushedFact(zelvaneRewardEligibility(currentUserID), {
    ...reader,
    fold(message) {
      if (message.userID === currentUserID) applyRewardEligibility(stack, message, refs);
    },
  });
  usePushedFact(zelvaneApproaching(channelId), {
    ...reader,
    fold(snapshot) {
      const wasShown = refs.approachingId !== null;
      applyApproachingSnapshot(stack, snapshot, channelId, refs, channelLogin);
      if (wasShown || !refs.approachingId) return;
      const { eventsRemainingBuckets: eventsRemaining, isGoldenPelko } = snapshot;
      reportApproachingImpression({ eventsRemaining, isGoldenPelko });
      reportAvailability('approaching');
      if (!refs.approachingExpanded) readDetails();
    },
  });

  // biome-ignore lint/correctness/useExhaustiveDependencies: the next response tells what a new viewer can earn
  useEffect(() => {
    refs.expandedHydratedFor = null;
  }, [currentUserID, refs]);

  const { isCurrentChannelActive, activeParticipantIDs } = useZelvaneSharedChatSession(channelId, isLive);
  useEffect(() => {
    refs.inSharedChat = isCurrentChannelActive;
    applyApproachingSharedChat(stack, isCurrentChannelActive, refs);
  }, [stack, isCurrentChannelActive, refs]);
  useEffect(
    () => applySharedChatParticipants(stack, activeParticipantIDs, refs),
    [stack, activeParticipantIDs, refs],
  );

  useServeExpandRequests();
  useEffect(() => () => cancelTimers(refs), [refs]);
  return null;
}
