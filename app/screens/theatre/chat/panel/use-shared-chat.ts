import { useQuery } from '@apollo/client/react';
import { useMemo } from 'react';
import type { SharedChatContextValue } from '#app/chat-lines';
import { useSharedChatParticipants } from '#app/moderation/card';
import { activeSharedChatParticipantIDs, SHARED_CHAT_SESSION_QUERY } from '#app/pubsub';

const NOBODY: readonly string[] = [];

/** The channels whose chats run as one with this. Who moderates also sees which messages are the channel's own. */
export function useSharedChat(channelID: string | undefined, isModerator: boolean): SharedChatContextValue {
  const session = useQuery(SHARED_CHAT_SESSION_QUERY, {
    variables: { channelID: channelID ?? '' },
    skip: !channelID,
  });
  const { data } = useSharedChatParticipants(activeSharedChatParticipantIDs(session.data) ?? NOBODY);
  return useMemo(
    () => ({
      sharedChatDataByChannelID: new Map(
        (data?.users ?? []).flatMap((user) => (user ? [[user.id, user]] : [])),
      ),
      viewerCanSeeIdentifiers: isModerator,
      currentChannelID: channelID,
    }),
    [data, isModerator, channelID],
  );
}
