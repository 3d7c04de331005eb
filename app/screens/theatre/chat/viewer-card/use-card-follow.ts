import { useApolloClient } from '@apollo/client/react';
import { useCallback } from 'react';
import { useIntl } from 'react-intl';
import { followUser, formatFollowErrorMessage, unfollowUser } from '#app/follow';
import type { ViewerCardHost } from '#app/moderation/card';

/** The card's follow actions. Not optimistic: the state changes only once the service confirms. */
export function useCardFollow(): Pick<ViewerCardHost, 'follow' | 'unfollow'> {
  const client = useApolloClient();
  const intl = useIntl();
  const follow = useCallback<ViewerCardHost['follow']>(
    async ({ id, displayName }) => {
      const payload = await followUser(client, id, { isOptimistic: false });
      if (!payload) throw new Error('The service gave no answer');
      const code = payload.error?.code;
      if (!code) return { status: 'followed' };
      return { status: 'refused', message: formatFollowErrorMessage(intl, code, displayName)?.message };
    },
    [client, intl],
  );
  const unfollow = useCallback<ViewerCardHost['unfollow']>(
    ({ id }) => unfollowUser(client, id, { isOptimistic: false }),
    [client],
  );
  return { follow, unfollow };
}
