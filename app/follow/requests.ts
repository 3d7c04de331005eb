import type { ApolloClient } from '@apollo/client';
import { followUserCacheUpdate, unfollowUserCacheUpdate } from './cache-writers';
import {
  buildFollowOptimisticResponse,
  buildUnfollowOptimisticResponse,
  FOLLOW_USER_MUTATION,
  UNFOLLOW_USER_MUTATION,
} from './user-follow';

interface FollowRequestOptions {
  /** If false, the cached follow changes only once the service has answered. */
  isOptimistic?: boolean;
}

/** Follows a user, with notifications, and updates the cache. The payload that it resolves with may hold an error. */
export async function followUser(
  client: ApolloClient,
  userId: string,
  { isOptimistic = true }: FollowRequestOptions = {},
) {
  const response = await client.mutate({
    mutation: FOLLOW_USER_MUTATION,
    variables: { input: { targetID: userId, disableNotifications: false } },
    optimisticResponse: isOptimistic ? buildFollowOptimisticResponse(userId) : undefined,
    update(cache, { data }) {
      if (data?.followUser) followUserCacheUpdate(cache, userId, data);
    },
  });
  return response.data?.followUser;
}

/** Unfollows a user, and updates the cache. Resolves with whether the service confirmed it by naming the follow. */
export async function unfollowUser(
  client: ApolloClient,
  userId: string,
  { isOptimistic = true }: FollowRequestOptions = {},
): Promise<boolean> {
  const response = await client.mutate({
    mutation: UNFOLLOW_USER_MUTATION,
    variables: { input: { targetID: userId } },
    optimisticResponse: isOptimistic ? buildUnfollowOptimisticResponse(userId) : undefined,
    update(cache, { data }) {
      if (data?.unfollowUser?.follow) unfollowUserCacheUpdate(cache, userId);
    },
  });
  return Boolean(response.data?.unfollowUser?.follow);
}
