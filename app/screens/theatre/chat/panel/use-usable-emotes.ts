import { useQuery } from '@apollo/client/react';
import { useEffect, useMemo } from 'react';
import { buildEmoteTokenMap, type ChatStore } from '#app/chat';
import { CHAT_EMOTE_SETS_QUERY, flattenEmoteSets } from '#app/emotes';

/** The emotes that the viewer may use here. The chat marks them in the viewer's own messages. */
export function useUsableEmotes(
  chatStore: ChatStore,
  channelId: string | null | undefined,
  canSend: boolean,
) {
  const { data } = useQuery(CHAT_EMOTE_SETS_QUERY, {
    variables: { channelID: channelId ?? '' },
    skip: !canSend || !channelId,
  });
  const emotes = useMemo(() => flattenEmoteSets(data, ''), [data]);
  useEffect(() => chatStore.getState().setEmoteTokenMap(buildEmoteTokenMap(emotes)), [chatStore, emotes]);
  return emotes;
}
