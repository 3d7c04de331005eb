import { useQuery } from '@apollo/client/react';
import { useMemo } from 'react';
import type { DisplayBadge } from '#app/emotes/identity';
import { type DocumentType, graphql } from '#app/graphql';
import { noop } from '#app/platform';
import { useChannel } from '#app/theatre-session';

const CHAT_IDENTITY_QUERY = graphql(`
  query ChatIdentity($channelLogin: String!) {
    currentUser {
      id
      login
      displayName
      chatColor
    }
    channel: user(login: $channelLogin) {
      id
      self {
        displayBadges {
          id
          setID
          version
          title
          image1x: imageURL(size: NORMAL)
          image2x: imageURL(size: DOUBLE)
        }
      }
    }
  }
`);

/** The viewer as one channel's chat shows them. */
export interface ChatIdentityRecord {
  login: string;
  displayName: string;
  chatColor: string | null;
  badges: readonly DisplayBadge[];
}

function selectChatIdentity(
  data: DocumentType<typeof CHAT_IDENTITY_QUERY> | undefined,
): ChatIdentityRecord | null {
  const user = data?.currentUser;
  if (!user) return null;
  return {
    login: user.login ?? '',
    displayName: user.displayName ?? user.login ?? '',
    chatColor: user.chatColor ?? null,
    badges: data.channel?.self?.displayBadges?.flatMap((badge) => badge ?? []) ?? [],
  };
}

/** The viewer's identity in the open channel. */
export function useChatIdentity() {
  const { login: channelLogin, viewer } = useChannel();
  const skip = !viewer.isLoggedIn;
  const { data, loading, refetch } = useQuery(CHAT_IDENTITY_QUERY, {
    variables: { channelLogin },
    // It also depends on what the viewer does elsewhere: a global badge is chosen in any channel.
    fetchPolicy: 'cache-and-network',
    skip,
  });
  const identity = useMemo(() => selectChatIdentity(data), [data]);
  return { identity, hasFailed: !identity && !loading && !skip, retry: () => void refetch().catch(noop) };
}
