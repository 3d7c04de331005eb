import type { ApolloCache } from '@apollo/client';
import { useQuery } from '@apollo/client/react';
import { useMemo } from 'react';
import { type DocumentType, graphql } from '#app/graphql';
import type { SharedChatSessionMessage } from '../topics';

export const SHARED_CHAT_SESSION_QUERY = graphql(`
  query SharedChatSession($channelID: ID!) {
    sharedChatSession(channelID: $channelID) {
      id
      host {
        id
      }
      status
      participants {
        id
        channel {
          id
        }
        autoAcceptsAt
        status
      }
      createdAt
      updatedAt
      autoStartsAt
    }
  }
`);

type Answer = DocumentType<typeof SHARED_CHAT_SESSION_QUERY> | null | undefined;

export const isSharedChatActive = (answer: Answer): boolean => answer?.sharedChatSession?.status === 'ACTIVE';

/** The ids of the channels in an active shared chat; null without one. */
export function activeSharedChatParticipantIDs(answer: Answer): string[] | null {
  if (!isSharedChatActive(answer)) return null;
  const participants = answer?.sharedChatSession?.participants ?? [];
  return participants.flatMap(({ status, channel }) => (status === 'ACTIVE' && channel?.id) || []);
}

/** Like `activeSharedChatParticipantIDs`, with the host first. */
export function orderedActiveSharedChatParticipantIDs(answer: Answer): string[] | null {
  const ids = activeSharedChatParticipantIDs(answer);
  const host = answer?.sharedChatSession?.host?.id;
  return ids && [...ids.filter((id) => id === host), ...ids.filter((id) => id !== host)];
}

export const isCurrentChannelActiveInSharedChat = (answer: Answer, channelID: string): boolean =>
  activeSharedChatParticipantIDs(answer)?.includes(channelID) ?? false;

/** Folds a push message about a channel's shared chat into the cached session. */
export function writeSharedChatSession(
  cache: ApolloCache,
  channelID: string,
  { type, data: { session } }: SharedChatSessionMessage,
): void {
  const options = { query: SHARED_CHAT_SESSION_QUERY, variables: { channelID } };
  if (type === 'session-ended' || session.status === 'ENDED') {
    cache.writeQuery({ ...options, data: { sharedChatSession: null } });
    return;
  }
  const cached = cache.readQuery(options)?.sharedChatSession;
  const same = cached?.id === session.session_id ? cached : null;
  const participants = session.participants.map(({ channel_id, status }) => ({
    __typename: 'SharedChatParticipant' as const,
    id: `${session.session_id}-${channel_id}`,
    autoAcceptsAt: null,
    ...same?.participants?.find(({ channel }) => channel?.id === channel_id),
    channel: { __typename: 'Channel' as const, id: channel_id },
    status,
  }));
  const sharedChatSession = {
    __typename: 'SharedChatSession' as const,
    createdAt: null,
    updatedAt: null,
    autoStartsAt: null,
    ...same,
    id: session.session_id,
    host: { __typename: 'User' as const, id: session.host_channel_id },
    status: session.status,
    participants,
  };
  cache.writeQuery({ ...options, data: { sharedChatSession } });
}

/** The shared-chat session at page load, for analytics. */
export interface PageLoadSharedChatSession {
  sessionID: string;
  hostChannelID: string;
  participantIDs: readonly string[];
}

export function usePageLoadSharedChatSession(
  channelID: string,
  enabled = true,
): PageLoadSharedChatSession | null {
  const { data } = useQuery(SHARED_CHAT_SESSION_QUERY, {
    variables: { channelID },
    fetchPolicy: 'no-cache',
    skip: !enabled || channelID === '',
  });
  return useMemo(() => {
    const [first, ...others] = orderedActiveSharedChatParticipantIDs(data) ?? [];
    const session = data?.sharedChatSession;
    if (!session || first === undefined) return null;
    return {
      sessionID: session.id,
      hostChannelID: session.host?.id || first,
      participantIDs: [first, ...others],
    };
  }, [data]);
}
