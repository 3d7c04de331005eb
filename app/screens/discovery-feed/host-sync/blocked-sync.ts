import { useEffect } from 'react';
import { useBlockedUserIds } from '#app/graphql/viewer';
import { useAuth } from '#app/session';
import { useFeedStoreApi } from '../store';

/** Takes channels that the viewer has blocked, in the app or in the host, out of the feed. */
export function FeedBlockedSync() {
  const { isLoggedIn } = useAuth();
  const store = useFeedStoreApi();
  const blockedIds = useBlockedUserIds(isLoggedIn);
  useEffect(() => store.getState().blockUsers([...blockedIds]), [store, blockedIds]);
  return null;
}
