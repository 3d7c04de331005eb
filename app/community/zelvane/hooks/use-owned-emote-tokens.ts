import { useQuery } from '@apollo/client/react';
import { useMemo } from 'react';
import { CHAT_EMOTE_SETS_QUERY, chatEmoteSetsOf } from '#app/emotes';
import type { DocumentType } from '#app/graphql';

export function ownedEmoteTokens(
  response: DocumentType<typeof CHAT_EMOTE_SETS_QUERY> | undefined,
): ReadonlySet<string> | null {
  const sets = chatEmoteSetsOf(response);
  return sets && new Set(sets.flatMap(({ emotes }) => (emotes ?? []).flatMap((emote) => emote?.token || [])));
}

/** The tokens of the emotes that the viewer may use in a channel; null while they are unknown. */
export function useOwnedEmoteTokens(channelID: string): ReadonlySet<string> | null {
  const { data } = useQuery(CHAT_EMOTE_SETS_QUERY, {
    variables: { channelID },
    fetchPolicy: 'cache-first',
    skip: channelID === '',
  });
  return useMemo(() => ownedEmoteTokens(data), [data]);
}
