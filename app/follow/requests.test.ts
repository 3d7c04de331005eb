/*
 * Runs follow changes for channels and categories against a simulated service, with responses and
 * requests that are delayed or lost. `setUp` gives both kinds the same three functions, `change`,
 * `isShown` and `isSaved`, so that one test body serves both. Comparing the last two shows whether
 * the screen and the service agree. The last test follows `useIsFollowing` through the eviction of
 * a cached follow.
 */
import { ApolloLink } from '@apollo/client/link';
import { useFragment } from '@apollo/client/react';
import { waitFor } from '@testing-library/react';
import { throwError } from 'rxjs';
import { expect, it } from 'vitest';
import { noop } from '#app/platform';
import { renderHookWithProviders } from '#test/kit';
import { createServiceGraphQLClient, holdNextResponse } from '../../test/kit/service';
import { changeCategoryFollow, GAME_FOLLOW_STATE_QUERY } from './game-follow';
import { fetchFollow } from './notifications/settings';
import { createFollowReconciler } from './reconciler';
import { changeFollow } from './requests';
import { useIsFollowing } from './use-is-following';
import { isFollowing, USER_FOLLOW_EDGE_FRAGMENT, USER_FOLLOW_STATE_QUERY } from './user-follow';

const CATEGORY = { slug: 'small-talk' };

/** A channel and a category, neither of which the viewer follows, each with its follow as shown and as saved. */
async function setUp() {
  const { client, world } = createServiceGraphQLClient({ viewer: 'me' });
  const userID = world.userByLogin('kestrel')?.id ?? '';
  const channel = { query: USER_FOLLOW_STATE_QUERY, variables: { userID } };
  const category = { query: GAME_FOLLOW_STATE_QUERY, variables: CATEGORY };
  // Both states are loaded first, so the cache holds a "not followed" that the optimistic changes
  // can replace.
  await client.query(channel);
  const gameID = (await client.query(category)).data?.game?.id ?? '';
  // Goes past the cache in both directions. Otherwise `isSaved` could repeat what the cache shows
  // instead of asking the service.
  const fresh = { fetchPolicy: 'no-cache' } as const;
  return {
    client,
    userID,
    channel: {
      change: (isFollowed: boolean) => changeFollow(client, userID, isFollowed),
      // The second argument includes optimistic layers, so a change counts as shown while its
      // request is still out.
      isShown: () => isFollowing(client.readQuery(channel, true)?.user),
      isSaved: async () => isFollowing(await fetchFollow(client, userID)),
    },
    category: {
      change: (isFollowed: boolean) =>
        changeCategoryFollow(client, { gameID, variables: CATEGORY }, isFollowed),
      isShown: () => Boolean(client.readQuery(category, true)?.game?.self?.follow),
      isSaved: async () => Boolean((await client.query({ ...category, ...fresh })).data?.game?.self?.follow),
    },
  };
}

it.each(['channel', 'category'] as const)(
  'a %s is followed and unfollowed before the first response: it stays unfollowed',
  async (kind) => {
    const { client, [kind]: follow } = await setUp();
    // Must be in place before the first change, whose response then waits until `respond` is
    // called.
    const respond = holdNextResponse(client);
    const first = follow.change(true);
    expect(follow.isShown()).toBe(true);
    const second = follow.change(false);
    expect(follow.isShown()).toBe(false);
    // The response to the follow arrives when the viewer has already chosen the opposite. It must
    // not bring the follow back.
    await respond();
    expect([(await first).status, (await second).status]).toEqual(['replaced', 'done']);
    expect([follow.isShown(), await follow.isSaved()]).toEqual([false, false]);
  },
);

it.each(['channel', 'category'] as const)(
  'a follow of a %s whose response is lost counts as made',
  async (kind) => {
    const { client, [kind]: follow } = await setUp();
    const respond = holdNextResponse(client);
    const result = follow.change(true);
    // The service has handled the follow by now, and just its response turns into an error. The
    // change counts as done because the service, asked again, has it.
    await respond(new Error('offline'));
    expect((await result).status).toBe('done');
    expect(follow.isShown()).toBe(true);
  },
);

it.each(['channel', 'category'] as const)(
  'a follow of a %s whose request is lost is sent again',
  async (kind) => {
    const { client, [kind]: follow } = await setUp();
    const { link } = client;
    // Puts the working link back before it fails, so one request is lost and the next gets
    // through.
    const lose = () => {
      client.setLink(link);
      return throwError(() => new Error('offline'));
    };
    // This link doesn't forward the request, so the service never sees the follow, unlike in the
    // test before. Asking for the state isn't enough here; the follow has to be sent a second
    // time.
    client.setLink(new ApolloLink(lose));
    expect((await follow.change(true)).status).toBe('done');
    expect([follow.isShown(), await follow.isSaved()]).toEqual([true, true]);
  },
);

it('useIsFollowing keeps a new follow while it is read again', async () => {
  const { client, userID, channel } = await setUp();
  const edge = { fragment: USER_FOLLOW_EDGE_FRAGMENT, from: { __typename: 'User', id: userID } } as const;
  // `isCached` makes the eviction visible. Without it the test couldn't tell a kept state from an
  // edge that was never evicted.
  const useStates = () => ({ isFollowing: useIsFollowing(userID), isCached: useFragment(edge).complete });
  const { result } = renderHookWithProviders(useStates, { graphql: client });
  await channel.change(true);
  await waitFor(() => expect(result.current).toEqual({ isFollowing: true, isCached: true }));
  // The host reports the change back.
  createFollowReconciler(client, 'me', noop)([{ viewerId: 'me', channelId: userID, revision: 1 }]);
  // Marks the gap between the eviction and the new read, in which the hook has to answer from the
  // last known state.
  await waitFor(() => expect(result.current.isCached).toBe(false));
  expect(result.current.isFollowing).toBe(true);
});
