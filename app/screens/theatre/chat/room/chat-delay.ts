import { useApolloClient, useQuery } from '@apollo/client/react';
import { graphql } from '#app/graphql';
import { streamChatRoomDelay, usePushedFact } from '#app/pubsub';

export const CHAT_DELAY_QUERY = graphql(`
  query ChatDelay($channelLogin: String!) {
    user(login: $channelLogin) {
      id
      chatSettings {
        chatDelayMs
      }
    }
  }
`);

/** How long the channel holds its chat back, in milliseconds; undefined until it is known. */
export function useChatDelayMs(
  channelLogin: string,
  channelID?: string | null,
  trustsCache = false,
): number | undefined {
  const { cache } = useApolloClient();
  const query = useQuery(CHAT_DELAY_QUERY, {
    variables: { channelLogin },
    skip: channelLogin === '',
    fetchPolicy: trustsCache ? 'cache-first' : 'cache-and-network',
    nextFetchPolicy: 'cache-first',
    notifyOnNetworkStatusChange: true,
  });

  const { data, error, loading } = query;
  const topicID = channelLogin !== '' && (channelID || data?.user?.id);
  usePushedFact(streamChatRoomDelay(topicID), {
    fold(message) {
      if (message.channelID !== topicID) return;
      cache.updateQuery({ query: CHAT_DELAY_QUERY, variables: { channelLogin } }, (cached) => {
        const user = cached?.user;
        if (user ? user.id !== message.channelID : channelID !== message.channelID) return undefined;
        return {
          user: {
            __typename: 'User' as const,
            ...user,
            id: message.channelID,
            chatSettings: {
              __typename: 'ChatSettings' as const,
              ...user?.chatSettings,
              chatDelayMs: message.chatDelayMs,
            },
          },
        };
      });
    },
    query,
    newStreamOf: null,
  });

  if (channelLogin === '' || (loading && !data?.user)) return undefined;
  return data?.user?.chatSettings?.chatDelayMs ?? (error ? undefined : 0);
}
