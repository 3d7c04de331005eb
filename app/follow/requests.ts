/*
 * Follows or unfollows a user and keeps the cache in step. `changeFollow` hands `saveLatest` a way
 * to show the change, to send it, and to ask the service whether it was saved after all. The
 * mutations write to the cache when a usable response arrives; `isSaved` makes up for those writes
 * when the response got lost.
 */
import type { ApolloCache, ApolloClient } from '@apollo/client';
import { type DocumentType, showInCache } from '#app/graphql';
import { getViewerIdentity, type RefusablePayload, type SaveOutcome, saveLatest } from '#app/platform';
import { followUserCacheUpdate, unfollowUserCacheUpdate, writeDisableNotifications } from './cache-writers';
import { reportFollowCommitted } from './changes';
import { fetchFollow } from './notifications/settings';
import {
  buildFollowOptimisticResponse,
  FOLLOW_USER_MUTATION,
  isFollowing,
  UNFOLLOW_USER_MUTATION,
  USER_FOLLOW_EDGE_FRAGMENT,
} from './user-follow';

async function follow(client: ApolloClient, targetID: string) {
  const { data } = await client.mutate({
    mutation: FOLLOW_USER_MUTATION,
    variables: { input: { targetID, disableNotifications: false } },
    update(cache, { data }) {
      if (data?.followUser) followUserCacheUpdate(cache, targetID, data);
    },
  });
  // A payload with neither a follow nor an error says nothing and becomes null. One with an error
  // is passed on, so that the caller learns its code.
  const payload = data?.followUser;
  return payload?.follow || payload?.error ? payload : null;
}

/** Writes a follow or its end, also for a user who isn't cached yet. */
function writeFollow(cache: ApolloCache, id: string, isFollowed: boolean): void {
  if (isFollowed) {
    const data = buildFollowOptimisticResponse(id);
    const variables = { input: { targetID: id, disableNotifications: false } };
    // Writing a complete response lets Apollo normalize the nested user under its id, which
    // creates the entry if there was none.
    cache.writeQuery({ id: 'ROOT_MUTATION', query: FOLLOW_USER_MUTATION, variables, data });
    followUserCacheUpdate(cache, id, data);
  } else {
    // An explicit null makes the edge complete and says "not followed". A missing `follower` would
    // leave it incomplete, as if it had never been read.
    const self = { __typename: 'UserSelfConnection', follower: null };
    cache.writeFragment({
      fragment: USER_FOLLOW_EDGE_FRAGMENT,
      from: { __typename: 'User', id },
      data: { __typename: 'User', id, self } as DocumentType<typeof USER_FOLLOW_EDGE_FRAGMENT>,
    });
    unfollowUserCacheUpdate(cache, id);
  }
}

/** The payload says that the unfollow took place by naming the follow. */
async function unfollow(client: ApolloClient, targetID: string) {
  const { data } = await client.mutate({
    mutation: UNFOLLOW_USER_MUTATION,
    variables: { input: { targetID } },
    update(cache, { data }) {
      if (data?.unfollowUser?.follow) writeFollow(cache, targetID, false);
    },
  });
  // The mutation selects no error, so an empty payload stands for success and null for an unfollow
  // that wasn't confirmed.
  return data?.unfollowUser?.follow ? {} : null;
}

/**
 * Follows a user, with notifications, or unfollows them, and updates the cache. Every screen shows the change at once,
 * unless `isOptimistic` is false.
 */
export function changeFollow(
  client: ApolloClient,
  userId: string,
  isFollowed: boolean,
  { isOptimistic = true } = {},
): Promise<SaveOutcome<RefusablePayload>> {
  // Follow and unfollow share one subject per user, so a quick change of mind replaces the earlier
  // choice instead of competing with it.
  return saveLatest<RefusablePayload>({
    subject: `follow/${userId}`,
    value: isFollowed,
    show: isOptimistic
      ? () => showInCache(client, (cache) => writeFollow(cache, userId, isFollowed))
      : undefined,
    send: () => (isFollowed ? follow : unfollow)(client, userId),
    resendsUnsaved: true,
    async isSaved() {
      const user = await fetchFollow(client, userId);
      // A missing user confirms nothing. Without the first check an unfollow would pass, since
      // `isFollowing` is false for null as well.
      if (!user || isFollowing(user) !== isFollowed) return false;
      // The `update` of the mutation didn't run for a lost response, so its effects on the cache
      // are made up for here.
      if (isFollowed) writeDisableNotifications(client.cache, userId, false);
      else unfollowUserCacheUpdate(client.cache, userId);
      const viewerId = getViewerIdentity().userId;
      if (viewerId) reportFollowCommitted(viewerId, userId);
      return true;
    },
  });
}
