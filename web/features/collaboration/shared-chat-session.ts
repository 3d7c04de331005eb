import { useQuery } from '@apollo/client/react';
import * as v from 'valibot';
import { type DocumentType, graphql } from '#app/graphql';
import { sharedChatSession } from '#app/pubsub/topics';
import { type PubsubMessage, readPushData, usePubsubCacheUpdater } from '#web/platform';

// Selects only what a push carries, so that a pushed session is a complete answer.
const SESSION_QUERY = graphql(`
  query PortalSharedChatSession($channelID: ID!) {
    sharedChatSession(channelID: $channelID) {
      __typename
      id
      status
      host { __typename id }
      participants { __typename id status channel { __typename id } }
    }
  }
`);

const SESSION_ENDED = 'session-ended';
const MESSAGE_TYPES = ['session-created', 'session-started', 'session-updated', SESSION_ENDED];

const PUSHED_SESSION = v.object({
  session_id: v.string(),
  host_channel_id: v.string(),
  status: v.string(),
  participants: v.array(v.object({ participant_id: v.string(), channel_id: v.string(), status: v.string() })),
});
const SESSION_UPDATE = v.object({ session: PUSHED_SESSION });

type Answer = DocumentType<typeof SESSION_QUERY>;

const toSession = (session: v.InferOutput<typeof PUSHED_SESSION>): Answer['sharedChatSession'] => ({
  __typename: 'SharedChatSession',
  id: session.session_id,
  status: session.status,
  host: { __typename: 'User', id: session.host_channel_id },
  participants: session.participants.map(({ participant_id, status, channel_id }) => ({
    __typename: 'SharedChatParticipant',
    id: participant_id,
    status,
    channel: { __typename: 'Channel', id: channel_id },
  })),
});

function withPushedSession(message: PubsubMessage, answer: Answer): Answer {
  if (message.type === SESSION_ENDED)
    return answer.sharedChatSession ? { ...answer, sharedChatSession: null } : answer;
  const update = readPushData(message, message.type, SESSION_UPDATE);
  return update ? { ...answer, sharedChatSession: toSession(update.session) } : answer;
}

/** The shared chat that a channel is in. With `cacheOnly` it shows what another caller fetches and keeps current. */
export function useSharedChatSession(channelID: string | null | undefined, cacheOnly = false) {
  const variables = { channelID: channelID ?? '' };
  const { data } = useQuery(SESSION_QUERY, {
    variables,
    fetchPolicy: cacheOnly ? 'cache-only' : 'cache-first',
    skip: !channelID,
  });
  usePubsubCacheUpdater({
    query: SESSION_QUERY,
    variables,
    topic: sharedChatSession(channelID).topic ?? '',
    types: MESSAGE_TYPES,
    mutator: withPushedSession,
    skip: !channelID || cacheOnly,
  });
  return { sharedChatSession: data?.sharedChatSession };
}
