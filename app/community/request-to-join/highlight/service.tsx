import { useQuery } from '@apollo/client/react';
import { useEffect, useMemo, useState } from 'react';
import { useIntl } from 'react-intl';
import { defineMessages } from '#app/components';
import { useLatestRef, type ViewerId } from '#app/platform';
import {
  CURRENT_USER_STRIKE_STATUS_QUERY,
  collaborationGroupUser,
  isQueueTerminal,
  isViewerBanned,
  usePushedFact,
  useRtjQueueInfo,
} from '#app/pubsub';
import type { HighlightServiceProps } from '../../highlights/registry';
import { useHighlightStack } from '../../highlights/store';
import { useFetchSupplementary } from '../../kernel';
import { useCallInStoreApi } from '../call-in';
import {
  COLLABORATION_GROUP_BY_CHANNEL_QUERY,
  clearRtjInQueue,
  collabGroupHasInvitedViewer,
  reconcileRtjInQueue,
  toRtjQueue,
  useRTJHeartbeat,
  useRtjInQueue,
} from '../model';
import { createCardKeeper } from './payload';

const messages = defineMessages({
  announcement: { id: 'aLP8l2', defaultMessage: 'Call-ins are on!' },
  display: { id: 'TEGLQ0', defaultMessage: 'Call-ins are on. Join the stream!' },
});

/** The members of the channel's call. The viewer's topic doesn't name a channel, so its messages only cause a re-read. */
function useCollaborators(channelID: string, viewerID: ViewerId, enabled: boolean) {
  const query = useQuery(COLLABORATION_GROUP_BY_CHANNEL_QUERY, {
    variables: { channelID },
    // In the cache, these members would replace those of the guest list, which has more fields.
    fetchPolicy: 'no-cache',
    skip: !enabled,
  });
  usePushedFact(collaborationGroupUser(enabled && viewerID), {
    fold: (_message, reread) => reread(),
    query,
    newStreamOf: null,
  });
  return enabled ? (query.data ?? query.previousData)?.collaborationGroupByChannel?.collaborators : undefined;
}

/** Follows the channel's queue for the card, the events bar, the call-in button and the sheet, and sends the heartbeat. */
export function RequestToJoinHighlightService(props: HighlightServiceProps): null {
  const { channelId: channelID, channelLogin, currentUserID, isLive, bar } = props;
  const store = useCallInStoreApi();
  const stack = useHighlightStack();
  const intl = useLatestRef(useIntl());
  const [applyRequestToJoinResult] = useState(() => {
    const texts = () => ({
      announcementText: intl.current.formatMessage(messages.announcement),
      displayText: intl.current.formatMessage(messages.display),
    });
    return createCardKeeper({ stack, bar, texts });
  });
  const info = useRtjQueueInfo({ channelID, currentUserID, isLive, fetchNow: useFetchSupplementary() });
  // Chat queries them, and keeps them current.
  const strikes = useQuery(CURRENT_USER_STRIKE_STATUS_QUERY, {
    variables: { channelLogin },
    fetchPolicy: 'cache-only',
  });
  const canTakePart = !isViewerBanned(strikes.data);
  const queue = useMemo(
    () => (canTakePart && info && !isQueueTerminal(info.status ?? '') ? toRtjQueue(info) : null),
    [canTakePart, info],
  );
  // A creator is an active member of their own call, which is no invitation.
  const collaborators = useCollaborators(
    channelID,
    currentUserID,
    queue !== null && currentUserID !== channelID,
  );
  useRTJHeartbeat({ channelID, active: useRtjInQueue(queue) });

  const { queueID, isViewerInQueue = false } = queue ?? {};
  // biome-ignore lint/correctness/useExhaustiveDependencies: another viewer must not inherit the request.
  useEffect(() => (queueID ? () => clearRtjInQueue(queueID) : undefined), [queueID, currentUserID]);
  // biome-ignore lint/correctness/useExhaustiveDependencies: refills the entry that a change of viewer has cleared.
  useEffect(() => {
    if (queueID) reconcileRtjInQueue(queueID, isViewerInQueue);
  }, [queueID, isViewerInQueue, currentUserID]);

  useEffect(() => {
    store.setState({ session: queue && { channelID, queue, collaborators } });
    const isViewerInvited = collabGroupHasInvitedViewer(collaborators, currentUserID);
    applyRequestToJoinResult(queue && { ...queue, channelID, channelLogin, currentUserID, isViewerInvited });
  }, [store, applyRequestToJoinResult, queue, collaborators, channelID, channelLogin, currentUserID]);
  useEffect(() => () => store.setState({ session: null }), [store]);
  return null;
}
