import { useQuery } from '@apollo/client/react';
import { useMemo } from 'react';
import { useKeyedState } from '#app/platform';
import {
  activeSharedChatParticipantIDs,
  SHARED_CHAT_SESSION_QUERY,
  type SharedChatSessionMessage,
  sharedChatSession,
  usePushedFact,
} from '#app/pubsub';

interface PushedSession {
  ids: string[];
  /** When the message was sent; NaN if its time doesn't parse. */
  atMs: number;
}

function pushedSessionOf({ type, data }: SharedChatSessionMessage): PushedSession {
  const isActive = type !== 'session-ended' && data.session.status === 'ACTIVE';
  const active = isActive ? data.session.participants.filter(({ status }) => status === 'ACTIVE') : [];
  return { ids: active.map(({ channel_id }) => channel_id), atMs: Date.parse(data.timestamp ?? '') };
}

/** The channels that share this channel's chat: sorted, null while unknown, the same list until they change. */
export function useZelvaneSharedChatSession(
  channelID: string,
  enabled: boolean,
): { isCurrentChannelActive: boolean; activeParticipantIDs: string[] | null } {
  const followedId = enabled ? channelID : '';
  const query = useQuery(SHARED_CHAT_SESSION_QUERY, {
    variables: { channelID },
    skip: !followedId,
  });
  const [pushed, setPushed] = useKeyedState<PushedSession | null>(followedId, null);
  usePushedFact(sharedChatSession(followedId), {
    fold(message) {
      const next = pushedSessionOf(message);
      setPushed((held) => (held && next.atMs < held.atMs ? held : next));
    },
    query,
    onReread: () => setPushed(null),
    newStreamOf: null,
  });

  const { data } = query;
  const ids = pushed?.ids ?? (data && (activeSharedChatParticipantIDs(data) ?? []));
  const key = ids && [...ids].sort().join();
  const activeParticipantIDs = useMemo(() => key?.split(',').filter(Boolean) ?? null, [key]);
  return { isCurrentChannelActive: ids?.includes(channelID) ?? false, activeParticipantIDs };
}
