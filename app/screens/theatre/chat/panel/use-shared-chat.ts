import { useQuery } from '@apollo/client/react';
import { useMemo } from 'react';
import type { SharedChatContextValue } from '#app/chat-lines';
import { useSharedChatParticipants } from '#app/moderation/card';
import { activeSharedChatParticipantIDs, SHARED_CHAT_SESSION_QUERY } from '#app/pubsub';

const NOBODY: readonly string[] = [];

/**
 * The shared-chat context of this channel. Moderators also see which messages come from the channel itself.
 */
export function useSharedChat(channelId: string | undefined, isModerator: boolean): SharedChatContextValue {
  const session = useQuery(SHARED_CHAT_SESSION_QUERY, {
    variables: { channelID: channelId ?? '' },
    // Push messages keep the session current only while the channel is open.
    fetchPolicy: 'cache-and-network',
    skip: !channelId,
  });
  const ids = activeSharedChatParticipantIDs(session.data);
  const participants = useSharedChatParticipants(ids ?? NOBODY);
  // While a newcomer's name loads, lines of the other channels keep their marks.
  const data = ids && (participants.data ?? participants.previousData);
  return useMemo(
    () => ({
      sharedChatDataByChannelID: new Map(
        (data?.users ?? []).flatMap((user) => (user ? [[user.id, user]] : [])),
      ),
      viewerCanSeeIdentifiers: isModerator,
      currentChannelID: channelId,
    }),
    [data, isModerator, channelId],
  );
}
