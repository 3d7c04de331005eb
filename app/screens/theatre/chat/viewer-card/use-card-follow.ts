import { useApolloClient } from '@apollo/client/react';
import { useCallback } from 'react';
import { useIntl } from 'react-intl';
import {
  FOLLOW_USER_MUTATION,
  followUserCacheUpdate,
  formatFollowErrorMessage,
  UNFOLLOW_USER_MUTATION,
  unfollowUserCacheUpdate,
} from '#app/follow';
import type { ViewerCardHost } from '#app/moderation/card';

/** The card's follow actions. Not optimistic: the state changes only once the service confirms. */
export function useCardFollow(): Pick<ViewerCardHost, 'follow' | 'unfollow'> {
  const client = useApolloClient();
  const intl = useIntl();
  const follow = useCallback<ViewerCardHost['follow']>(
    async ({ id, displayName }) => {
      const { data } = await client.mutate({
        mutation: FOLLOW_USER_MUTATION,
        variables: { input: { targetID: id, disableNotifications: false } },
        update(cache, { data }) {
          if (data?.followUser) followUserCacheUpdate(cache, id, data);
        },
      });
      if (!data?.followUser) throw new Error('The service gave no answer');
      const code = data.followUser.error?.code;
      if (!code) return { status: 'followed' };
      return { status: 'refused', message: formatFollowErrorMessage(intl, code, displayName)?.message };
    },
    [client, intl],
  );
  const unfollow = useCallback<ViewerCardHost['unfollow']>(
    async ({ id }) => {
      const { data } = await client.mutate({
        mutation: UNFOLLOW_USER_MUTATION,
        variables: { input: { targetID: id } },
        update(cache, { data }) {
          if (data?.unfollowUser) unfollowUserCacheUpdate(cache, id);
        },
      });
      return Boolean(data?.unfollowUser);
    },
    [client],
  );
  return { follow, unfollow };
}
