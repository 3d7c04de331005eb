import { useFragment, useQuery } from '@apollo/client/react';
import { useLastKnown, usePlatformOrNull } from '#app/platform';
import { isFollowing, USER_FOLLOW_EDGE_FRAGMENT, USER_FOLLOW_STATE_QUERY } from './user-follow';

/** Whether the viewer follows a user, counting a change that is still in flight. Until it has loaded, `known` counts. */
export function useIsFollowing(userId: string, known = false): boolean {
  const isLoggedIn = usePlatformOrNull()?.session.isLoggedIn ?? false;
  useQuery(USER_FOLLOW_STATE_QUERY, { variables: { userID: userId }, skip: !isLoggedIn });
  const { data, complete } = useFragment({
    fragment: USER_FOLLOW_EDGE_FRAGMENT,
    from: { __typename: 'User', id: userId },
  });
  // A follow change evicts the edge until it has been read again; the last state stays meanwhile.
  const user = useLastKnown(userId, complete ? data : null);
  return user ? isFollowing(user) : known;
}
