import { useEffect } from 'react';
import type { ChatStore } from '#app/chat';
import { useBlockedUsers } from '#app/graphql/viewer';

/** Hides blocked users in the chat store. Returns whether the block list has loaded, or failed to. */
export function useHideBlockedUsers(chatStore: ChatStore, isLoggedIn: boolean): boolean {
  const { ids, isSettled } = useBlockedUsers(isLoggedIn);
  useEffect(() => chatStore.getState().setBlockedUserIds(ids), [chatStore, ids]);
  return isSettled;
}
