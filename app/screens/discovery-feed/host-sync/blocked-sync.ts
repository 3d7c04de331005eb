import { useApolloClient } from '@apollo/client/react';
import { useEffect } from 'react';
import { BLOCKED_USERS_QUERY, useBlockedUserIds } from '#app/graphql/viewer';
import { subscribeBlockedUsersChanged } from '#app/host';
import { clock, type TimerHandle, useFactRead } from '#app/platform';
import { useAuth } from '#app/session';
import { useFeedStoreApi } from '../store';

/** How long to wait for more changes, since the host reports each change of a batch by itself. */
const REFETCH_DELAY_MS = 250;

/** Takes channels that the viewer has blocked, in the app or in the host, out of the feed. */
export function FeedBlockedSync() {
  const { isLoggedIn } = useAuth();
  const client = useApolloClient();
  const store = useFeedStoreApi();
  const blockedIds = useBlockedUserIds(isLoggedIn);
  useEffect(() => store.getState().blockUsers([...blockedIds]), [store, blockedIds]);

  const read = useFactRead(() => client.query({ query: BLOCKED_USERS_QUERY, fetchPolicy: 'network-only' }));
  useEffect(() => {
    if (!isLoggedIn) return;
    let timer: TimerHandle | null = null;
    const cancel = () => {
      if (timer !== null) clock().clearTimeout(timer);
    };
    const subscription = subscribeBlockedUsersChanged(() => {
      cancel();
      read.overtake();
      timer = clock().setTimeout(read.start, REFETCH_DELAY_MS);
    });
    return () => {
      cancel();
      read.stop();
      subscription.remove();
    };
  }, [isLoggedIn, read]);
  return null;
}
