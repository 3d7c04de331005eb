import { useApolloClient, useQuery } from '@apollo/client/react';
import { useEffect, useRef } from 'react';
import { graphql } from '../../../../graphql';
import { clock } from '../../../../platform';
import { streamChatRoomDelay, usePubsubTopic } from '../../../../pubsub';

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

const FIRST_RETRY_MS = 3000;
const LAST_RETRY_MS = 60_000;

/** How long the channel holds its chat back, in milliseconds; undefined until it is known. */
export function useChatDelayMs(channelLogin: string, channelID?: string | null): number | undefined {
  const { cache } = useApolloClient();
  const { data, error, loading, refetch } = useQuery(CHAT_DELAY_QUERY, {
    variables: { channelLogin },
    skip: channelLogin === '',
    fetchPolicy: 'cache-and-network',
    nextFetchPolicy: 'cache-first',
    notifyOnNetworkStatusChange: true,
  });

  const retryMs = useRef(FIRST_RETRY_MS);
  // biome-ignore lint/correctness/useExhaustiveDependencies: another channel begins anew
  useEffect(() => {
    retryMs.current = FIRST_RETRY_MS;
  }, [channelLogin]);
  useEffect(() => {
    if (channelLogin === '' || loading) return;
    if (!error) {
      retryMs.current = FIRST_RETRY_MS;
      return;
    }
    const timer = clock().setTimeout(() => {
      retryMs.current = Math.min(retryMs.current * 2, LAST_RETRY_MS);
      refetch().catch(() => {});
    }, retryMs.current);
    return () => clock().clearTimeout(timer);
  }, [channelLogin, loading, error, refetch]);

  const topicID = channelLogin !== '' && (channelID || data?.user?.id);
  usePubsubTopic(streamChatRoomDelay(topicID), (message) => {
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
  });

  if (channelLogin === '' || (loading && !data?.user)) return undefined;
  return data?.user?.chatSettings?.chatDelayMs ?? (error ? undefined : 0);
}
