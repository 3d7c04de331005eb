/*
 * Tracks the shared chat session that the channel takes part in and pushes an entry when its
 * participants grow. The last session kept in a ref tells a start from a join, and departures
 * update it silently. After a push, the input also goes into state, where a second hook looks up
 * the joined channel's name and pushes the same entry again with better text.
 */
import { useEffect, useRef, useState } from 'react';
import { useIntl } from 'react-intl';
import { defineMessages } from '#app/components';
import { useSharedChatParticipants } from '#app/moderation/card';
import { SHARED_CHAT_SESSION_QUERY, SharedChatService, sharedChatKey } from '#app/pubsub';
import {
  classifySharedChatSession,
  type SharedChatSessionInfo,
  sharedChatSessionFromQuery,
  toSharedChatInput,
} from '../inputs';
import {
  type EventsBarInput,
  type PushOptions,
  pushEvent,
  removeEvent,
  selectEventById,
  useEventsBarDispatch,
  useEventsBarStoreApi,
} from '../store';
import { type EventServiceProps, inputContext } from './service';
import { useBootstrapSeed } from './use-bootstrap-seed';

const messages = defineMessages({
  announcement: { id: 'EventsBar.sharedChatAnnouncement', defaultMessage: 'Shared Chat started!' },
  started: { id: 'EventsBar.sharedChatStarted', defaultMessage: 'Shared Chat started' },
  joined: { id: 'EventsBar.sharedChatJoined', defaultMessage: '{name} joined the shared chat' },
});

/** Announces a shared chat when it starts, and again when a channel joins. */
export function SharedChatEventService({ channelId, isLive }: EventServiceProps) {
  const { formatMessage } = useIntl();
  const dispatch = useEventsBarDispatch();
  const last = useRef<SharedChatSessionInfo>(undefined);
  // State and not a ref, because the name lookup needs a render to begin.
  const [pushed, setPushed] = useState<EventsBarInput<'shared-chat'>>();
  useJoinedChannelName(pushed);

  // Called without an id, it ends the current session. An id of another session removes that entry
  // and leaves the current one known.
  function onSessionEnded(sessionID = last.current?.sessionID): void {
    if (!sessionID) return;
    if (last.current?.sessionID === sessionID) last.current = undefined;
    dispatch(removeEvent(sharedChatKey(sessionID)));
  }

  function onSessionActive(session: SharedChatSessionInfo, options?: PushOptions): void {
    const { sessionID, participantChannelIDs: ids } = session;
    // A different session starts with nobody known, so its participants count as new.
    const known = last.current?.sessionID === sessionID ? last.current.participantChannelIDs : [];
    // A session has started once the first guest accepts. Before that, the host is its only participant.
    if (ids.length < 2 || !ids.includes(channelId)) {
      // Also reached when a running session shrinks to one participant or this channel leaves it,
      // so the entry goes then too.
      onSessionEnded(sessionID);
      return;
    }
    // Stored before the check below, so departures count. If b leaves [own, a, b], nothing is
    // pushed but [own, a] is remembered, and b's return is then a join again.
    last.current = session;
    if (ids.every((id) => known.includes(id))) return;
    const context = inputContext(
      channelId,
      formatMessage(messages.announcement),
      formatMessage(messages.started),
    );
    const input = toSharedChatInput(session, classifySharedChatSession(known, ids, channelId), context);
    dispatch(pushEvent(input, options));
    setPushed(input);
  }

  useBootstrapSeed({
    query: SHARED_CHAT_SESSION_QUERY,
    channelId,
    isLive,
    toEvent: sharedChatSessionFromQuery,
    seed(session, options) {
      // A session already received by message is kept over the queried one.
      if (!last.current) onSessionActive(session, options);
    },
  });

  return (
    <SharedChatService
      channelId={channelId}
      onSessionActive={onSessionActive}
      onSessionEnded={onSessionEnded}
    />
  );
}

/** Adds the name of a channel that joined to the entry, once loaded. Push messages carry only the channel's id. */
function useJoinedChannelName(input: EventsBarInput<'shared-chat'> | undefined): void {
  const { formatMessage } = useIntl();
  const store = useEventsBarStoreApi();
  const joinedId = input?.payload.newParticipantChannelID;
  const users = useSharedChatParticipants(joinedId ? [joinedId] : []).data?.users;
  // Matching on the id keeps the name of a different user out of the text.
  const name = users?.find((user) => user?.id === joinedId)?.displayName;
  useEffect(() => {
    const { state, dispatch } = store.getState();
    // The entry may have ended while the name was loading, and a push would bring it back. The
    // spread input keeps its id, so the new text goes to the same entry.
    if (!input || !name || !selectEventById(state, input.id)) return;
    dispatch(pushEvent({ ...input, displayText: formatMessage(messages.joined, { name }) }));
  }, [input, name, store, formatMessage]);
}
