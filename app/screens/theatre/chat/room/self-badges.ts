import { useQuery } from '@apollo/client/react';
import { useEffect } from 'react';
import type { ChatBadges } from '#app/chat';
import { type DocumentType, graphql } from '#app/graphql';
import { useLiveUpdateRoles } from '#app/moderation/current-user';
import { useLatestRef, type ViewerId } from '#app/platform';

export const CHAT_SELF_BADGES_QUERY = graphql(`
  query ChatSelfBadges($channelLogin: String!) {
    channel: user(login: $channelLogin) {
      id
      login
      self {
        displayBadges {
          id
          setID
          version
        }
      }
    }
  }
`);

/** The viewer's badges in a channel: the version of each set. */
export function selectSelfBadgeMap(
  answer: DocumentType<typeof CHAT_SELF_BADGES_QUERY> | null | undefined,
): ChatBadges {
  const badges = answer?.channel?.self?.displayBadges ?? [];
  return new Map(
    badges.flatMap((badge) => (badge?.setID && badge.version ? [[badge.setID, badge.version] as const] : [])),
  );
}

interface LiveSelfBadgesInput {
  channelLogin: string;
  channelID: string | null | undefined;
  currentUserID: ViewerId;
  isLoggedIn: boolean;
  pushSelfBadges(badges: ChatBadges): void;
}

/** Reports the viewer's badges in a channel, and again whenever their role there changes. */
export function useLiveSelfBadges(input: LiveSelfBadgesInput): void {
  const { channelLogin, channelID, currentUserID, isLoggedIn } = input;
  const skip = channelLogin === '' || !isLoggedIn;
  const query = useQuery(CHAT_SELF_BADGES_QUERY, { variables: { channelLogin }, skip });
  const { data } = query;
  useLiveUpdateRoles({ currentUserID, channelID, query });
  const push = useLatestRef(input.pushSelfBadges);
  useEffect(() => {
    const isCurrent = data?.channel?.login?.toLowerCase() === channelLogin.toLowerCase();
    if (!skip && isCurrent && data?.channel?.self) push.current(selectSelfBadgeMap(data));
  }, [data, channelLogin, skip, push]);
}
