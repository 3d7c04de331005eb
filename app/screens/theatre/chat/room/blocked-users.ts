import { useQuery } from '@apollo/client/react';
import { useEffect, useMemo } from 'react';
import type { ChatStore } from '#app/chat';
import { BLOCKED_USERS_QUERY, getBlockedUserIds } from '#app/graphql/viewer';

/** Hides blocked users in the chat store. Returns whether the block list has loaded. */
export function useHideBlockedUsers(chatStore: ChatStore, isLoggedIn: boolean): boolean {
  const { data, error } = useQuery(BLOCKED_USERS_QUERY, { skip: !isLoggedIn });
  const ids = useMemo(() => getBlockedUserIds(data), [data]);
  useEffect(() => chatStore.getState().setBlockedUserIds(ids), [chatStore, ids]);
  return !isLoggedIn || Boolean(data || error);
}
