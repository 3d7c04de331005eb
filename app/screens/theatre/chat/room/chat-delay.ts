import { useApolloClient, useQuery } from '@apollo/client/react';
import { useEffect, useState } from 'react';
import { graphql } from '#app/graphql';
import { clock, createBackoff, noop } from '#app/platform';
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

const RETRY = { baseMs: 3000, capMs: 60_000, jitter: (waitMs: number) => waitMs };

/** How long the channel holds its chat back, in milliseconds; undefined until it is known. */
export function useChatDelayMs(
  channelLogin: string,
  channelID?: string | null,
  trustsCache = false,
): number | undefined {
  const { cache } = useApolloClient();
  const { data, error, loading, refetch } = useQuery(CHAT_DELAY_QUERY, {
    variables: { channelLogin },
    skip: channelLogin === '',
    fetchPolicy: trustsCache ? 'cache-first' : 'cache-and-network',
    nextFetchPolicy: 'cache-first',
    notifyOnNetworkStatusChange: true,
  });

  const [backoff] = useState(() => createBackoff(RETRY));
  // biome-ignore lint/correctness/useExhaustiveDependencies: a new channel resets the back-off
  useEffect(() => backoff.reset(), [backoff, channelLogin]);
  useEffect(() => {
    if (channelLogin === '' || loading) return;
    if (!error) return backoff.reset();
    const timer = clock().setTimeout(() => refetch().catch(noop), backoff.next());
    return () => clock().clearTimeout(timer);
  }, [channelLogin, loading, error, refetch, backoff]);

  const topicID = channelLogin !== '' && (channelID || data?.user?.id);
  usePushedFact(streamChatRoomDelay(topicID), {
    isLoading: loading,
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
    reread: refetch,
    newStreamOf: null,
  });

  if (channelLogin === '' || (loading && !data?.user)) return undefined;
  return data?.user?.chatSettings?.chatDelayMs ?? (error ? undefined : 0);
}
