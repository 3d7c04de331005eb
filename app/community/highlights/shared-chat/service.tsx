import { useQuery } from '@apollo/client/react';
import { useEffect, useRef, useState } from 'react';
import { useIntl } from 'react-intl';
import { defineMessages } from '#app/components';
import { useSharedChatParticipants } from '#app/moderation/card';
import { clock } from '#app/platform';
import {
  SHARED_CHAT_SESSION_QUERY,
  SharedChatService,
  type SharedChatSessionEvent,
  sharedChatKey,
  sharedChatSessionFromQuery,
} from '#app/pubsub';
import { useDeferUntilInteractive } from '#app/telemetry';
import type { EntryTexts, EventsBarInput, EventsBarStore, SharedChatPayload } from '../../events-bar';
import { useViewIds } from '../../kernel';
import type { HighlightServiceProps } from '../registry';
import { CommunityHighlightEventType, type HighlightInput, lasting, useHighlightStack } from '../store';

const SHARED_CHAT_SECONDS = 15;

const messages = defineMessages({
  announcement: { id: 'gGlmLy', defaultMessage: 'Shared Chat started!' },
  started: { id: '1esSjK', defaultMessage: 'Shared Chat started' },
  joined: { id: 'ca9Xdy', defaultMessage: '{name} joined the shared chat' },
});

export const sharedChatCard = (payload: SharedChatSessionEvent, viewUUID: string): HighlightInput => ({
  id: sharedChatKey(payload.sessionID),
  viewUUID,
  event: { type: CommunityHighlightEventType.SharedChat, payload },
  ...lasting(SHARED_CHAT_SECONDS),
});

export const sharedChatEntry = (
  { sessionID, createdAtMs }: SharedChatSessionEvent,
  payload: SharedChatPayload,
  texts: EntryTexts,
): EventsBarInput<'shared-chat'> => ({
  ...texts,
  id: sharedChatKey(sessionID),
  type: 'shared-chat',
  payload,
  createdAtMs,
  lifetimeMs: SHARED_CHAT_SECONDS * 1000,
});

/** "newParticipant" when exactly one other channel has joined a session that was known before. */
export function classifySharedChatSession(
  previousIds: readonly string[],
  currentIds: readonly string[],
  ownChannelId: string,
): SharedChatPayload {
  const [added, ...more] = currentIds.filter((id) => !previousIds.includes(id));
  return previousIds.length > 0 && added && added !== ownChannelId && more.length === 0
    ? { sessionType: 'newParticipant', newParticipantChannelID: added }
    : { sessionType: 'start' };
}

/**
 * Announces a shared chat when it starts, and again when a channel joins. The events bar also shows one that was running
 * when the theatre opened.
 */
export function SharedChatHighlightService({ channelId, isLive, bar }: HighlightServiceProps) {
  const { formatMessage } = useIntl();
  const stack = useHighlightStack();
  const nextViewId = useViewIds();
  const last = useRef<SharedChatSessionEvent>(undefined);
  const [openedAtMs] = useState(() => clock().now());
  const [entry, setEntry] = useState<EventsBarInput<'shared-chat'>>();
  useJoinedChannelName(bar, entry);

  function onSessionEnded(sessionID = last.current?.sessionID) {
    if (!sessionID) return;
    if (last.current?.sessionID === sessionID) last.current = undefined;
    stack.removeHighlight(sharedChatKey(sessionID));
    bar?.removeEvent(sharedChatKey(sessionID));
  }

  function onSessionActive(session: SharedChatSessionEvent, isFirstResponse = false) {
    const { sessionID, participantChannelIDs: ids, createdAtMs = Infinity } = session;
    const known = last.current?.sessionID === sessionID ? last.current.participantChannelIDs : [];
    // A session has started once the first guest accepts. Before that, the host is its only participant.
    if (ids.length < 2 || !ids.includes(channelId)) return onSessionEnded(sessionID);
    last.current = session;
    if (ids.every((id) => known.includes(id))) return;
    // A later response, too, can be the first to report a session that ran before the theatre opened.
    const wasRunning = known.length === 0 && (isFirstResponse || createdAtMs <= openedAtMs);
    if (!wasRunning) stack.pushHighlight(sharedChatCard(session, nextViewId('shared-chat-view')));
    const next = sharedChatEntry(session, classifySharedChatSession(known, ids, channelId), {
      channelId,
      announcementText: formatMessage(messages.announcement),
      displayText: formatMessage(messages.started),
    });
    bar?.pushEvent(next, { seeded: wasRunning });
    setEntry(next);
  }

  const isInteractive = useDeferUntilInteractive();
  const query = useQuery(SHARED_CHAT_SESSION_QUERY, {
    variables: { channelID: channelId },
    // A session cached on an earlier visit may be long over, and no message would remove it.
    fetchPolicy: 'network-only',
    nextFetchPolicy: 'cache-first',
    skip: !bar || !isLive || !isInteractive,
  });
  const { data } = query;
  const hasSeeded = useRef(false);
  // biome-ignore lint/correctness/useExhaustiveDependencies: only the first response shows what was running.
  useEffect(() => {
    if (!data || hasSeeded.current) return;
    hasSeeded.current = true;
    const session = sharedChatSessionFromQuery(data as Required<typeof data>);
    if (session && !last.current) onSessionActive(session, true);
  }, [data]);

  return (
    <SharedChatService
      channelId={channelId}
      firstResponse={query}
      onSessionActive={onSessionActive}
      onSessionEnded={onSessionEnded}
    />
  );
}

/** Adds the name of a channel that joined to the entry, once loaded. Push messages carry only the channel's id. */
function useJoinedChannelName(
  bar: EventsBarStore | null,
  entry: EventsBarInput<'shared-chat'> | undefined,
): void {
  const { formatMessage } = useIntl();
  const joinedId = bar && entry?.payload.newParticipantChannelID;
  const users = useSharedChatParticipants(joinedId ? [joinedId] : []).data?.users;
  const name = users?.find((user) => user?.id === joinedId)?.displayName;
  useEffect(() => {
    if (entry && name) bar?.updateEvent({ ...entry, displayText: formatMessage(messages.joined, { name }) });
  }, [bar, entry, name, formatMessage]);
}
