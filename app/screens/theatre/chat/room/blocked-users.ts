import { useEffect } from 'react';
import type { ChatStore } from '../../../../chat';
import { useBlockedUserIds } from '../../../../graphql/viewer';

/** Takes those out of the chat whom the viewer has blocked. */
export function useHideBlockedUsers(chatStore: ChatStore, isLoggedIn: boolean): void {
  const ids = useBlockedUserIds(isLoggedIn);
  useEffect(() => chatStore.getState().setBlockedUserIds(ids), [chatStore, ids]);
}
