// @vitest-environment node
import { type DocumentNode, parse } from 'graphql';
import { createIntl } from 'react-intl';
import { expect, it, vi } from 'vitest';
import { createTestGraphQLClient, type GraphQLAnswers } from '../../test/kit/graphql';
import {
  clearFollowEdge,
  followUserCacheUpdate,
  revokeFollowerEmoteSets,
  unfollowUserCacheUpdate,
  writeDisableNotifications,
  writeFollowEdge,
} from './cache-writers';
import { formatFollowErrorMessage } from './error-messages';
import { GAME_FOLLOW_STATE_QUERY, unfollowGameCacheUpdate } from './game-follow';
import { createFollowReconciler } from './reconciler';
import {
  buildFollowOptimisticResponse,
  buildUnfollowOptimisticResponse,
  FOLLOW_USER_MUTATION,
  isFollowing,
  UNFOLLOW_USER_MUTATION,
  USER_FOLLOW_STATE_QUERY,
} from './user-follow';

/**
 * The result of the follow state query for one user. A null `follower` stands for a user the
 * viewer doesn't follow.
 */
const user = (id: string, follower: object | null) => ({
  user: { __typename: 'User', id, self: { __typename: 'UserSelfConnection', follower } },
});
const edge = { __typename: 'FollowerEdge', followedAt: '2024-01-01T00:00:00Z' };

/**
 * Gives each test its own client and cache, so no follow carries over. `answers` holds the
 * service's replies by operation name, and `asked` collects the requests that were sent.
 */
function setUp(answers: GraphQLAnswers = {}) {
  const { client, asked } = createTestGraphQLClient(answers);
  const { cache } = client;
  const write = (id: string, follower: object | null) =>
    cache.writeQuery({
      query: USER_FOLLOW_STATE_QUERY,
      variables: { userID: id },
      data: user(id, follower) as never,
    });
  // The `true` includes optimistic layers; without it a follow that is still under way would not
  // be seen.
  const follows = (id: string) =>
    isFollowing(cache.readQuery({ query: USER_FOLLOW_STATE_QUERY, variables: { userID: id } }, true)?.user);
  // `extract` without an argument leaves optimistic layers out, so this is the settled record, or
  // undefined if none was ever stored.
  const recordOf = (id: string) => (cache.extract() as Record<string, object>)[`User:${id}`];
  return { client, cache, asked, write, follows, recordOf };
}

const follow = (client: ReturnType<typeof setUp>['client'], id: string) =>
  client.mutate({
    mutation: FOLLOW_USER_MUTATION,
    variables: { input: { targetID: id, disableNotifications: false } },
    optimisticResponse: buildFollowOptimisticResponse(id),
    // Runs twice for one mutation: first with the optimistic response, then with the service's
    // answer.
    update: (cache, { data }) => followUserCacheUpdate(cache, id, data),
  });

it('followUserCacheUpdate follows optimistically, and rolls back when the service refuses', async () => {
  const { client, write, follows } = setUp({
    FollowUser: {
      followUser: { __typename: 'FollowUserPayload', follow: null, error: { code: 'TOO_MANY_FOLLOWS' } },
    },
  });
  write('7', null);
  const done = follow(client, '7');
  // Checked before the answer is awaited, so only the optimistic response can have made this true.
  expect(follows('7')).toBe(true);
  await done;
  // The optimistic layer is gone and the refusal wrote nothing, so the null written at the start
  // shows again.
  expect(follows('7')).toBe(false);
});

it("writeFollowEdge and clearFollowEdge keep an edge's other fields, and create no missing record", () => {
  const { cache, write, follows, recordOf } = setUp();
  // Starts without a date, so the one expected below can come only from `writeFollowEdge`.
  write('7', { ...edge, followedAt: null });
  writeFollowEdge(cache, '7', { followedAt: 'now', disableNotifications: true });
  // User 8 was never written to the cache, and this must not create a record for them.
  writeFollowEdge(cache, '8', { followedAt: 'now', disableNotifications: true });
  // Reverses the `true` from above. The date expected below shows that this write leaves the
  // edge's other fields alone.
  writeDisableNotifications(cache, '7', false);
  expect(follows('7')).toBe(true);
  expect(recordOf('7')).toMatchObject({
    self: { __typename: 'UserSelfConnection', follower: { followedAt: 'now', disableNotifications: false } },
  });
  clearFollowEdge(cache, '7');
  // There is no edge any more after the clearing, and this must not bring one back.
  writeDisableNotifications(cache, '7', true);
  expect(follows('7')).toBe(false);
  expect(recordOf('8')).toBeUndefined();
});

it('unfollowUserCacheUpdate removes the follower emotes, and no others', async () => {
  const { client, cache, write } = setUp({
    UnfollowUser: { unfollowUser: { follow: { user: { __typename: 'User', id: '7' } } } },
  });
  write('7', edge);
  // Builds a set with one emote for each type given. The index keeps their ids apart, as in
  // `mixed-0` and `mixed-1`; emotes with the same id would become one record in the cache.
  const set = (id: string, owner: string, ...types: string[]) => ({
    __typename: 'EmoteSet',
    id,
    owner: { __typename: 'User', id: owner },
    emotes: types.map((type, index) => ({ __typename: 'Emote', id: `${id}-${index}`, type })),
  });
  // Selects the owner's `id` and the emotes' `type`, which are the fields that decide whether a
  // set is revoked.
  const query: DocumentNode = parse(
    'query { channel { id self { availableEmoteSets { id owner { id } emotes { id type } } } } }',
  );
  // Only `theirs` meets every condition: `mixed` has an emote of another type, `empty` has none at
  // all, and `other` belongs to channel 8.
  cache.writeQuery({
    query,
    data: {
      channel: {
        __typename: 'Channel',
        id: '7',
        self: {
          __typename: 'ChannelSelfEdge',
          availableEmoteSets: [
            set('theirs', '7', 'FOLLOWER', 'FOLLOWER'),
            set('mixed', '7', 'FOLLOWER', 'SUBSCRIPTIONS'),
            set('empty', '7'),
            set('other', '8', 'FOLLOWER'),
          ],
        },
      },
    } as never,
  });
  const sets = () =>
    (cache.readQuery({ query }) as unknown as { channel: { self: { availableEmoteSets: { id: string }[] } } })
      .channel.self.availableEmoteSets;
  await client.mutate({
    mutation: UNFOLLOW_USER_MUTATION,
    variables: { input: { targetID: '7' } },
    optimisticResponse: buildUnfollowOptimisticResponse('7'),
    update: (target) => unfollowUserCacheUpdate(target, '7'),
  });
  expect(sets().map(({ id }) => id)).toEqual(['mixed', 'empty', 'other']);
  // With `theirs` gone, a second pass has nothing to remove. `toBe` compares identity, so the test
  // fails if the cache was rewritten with an equal list.
  const before = sets();
  revokeFollowerEmoteSets(cache, '7');
  expect(sets()).toBe(before);
});

it('formatFollowErrorMessage says why a follow was refused', () => {
  // No translations are given, so the default messages are used.
  const intl = createIntl({ locale: 'en' });
  // A name of two spaces has to come out as "this channel".
  expect(formatFollowErrorMessage(intl, 'TOO_MANY_FOLLOWS', '  ')).toEqual({
    message: "You're at the channel follow limit. Unfollow another channel to follow this channel.",
    needsVerify: false,
  });
  expect(formatFollowErrorMessage(intl, 'UNVERIFIED_PHONE', 'Mira')).toEqual({
    message: 'You cannot follow Mira because you have not verified a phone number.',
    needsVerify: true,
  });
  // `toString` is a property that every plain object inherits, so it would be found by a lookup
  // that isn't limited to own keys. The empty and the null code stand for no code at all.
  expect(['toString', '', null].map((code) => formatFollowErrorMessage(intl, code, 'Mira'))).toEqual([
    null,
    null,
    null,
  ]);
});

it('unfollowGameCacheUpdate clears a category’s follow', () => {
  const { cache } = setUp();
  const variables = { slug: 'chess' };
  // The first call meets an empty cache and must leave it empty, so the read after it finds
  // nothing.
  unfollowGameCacheUpdate(cache, variables);
  const read = () => cache.readQuery({ query: GAME_FOLLOW_STATE_QUERY, variables });
  expect(read()).toBeNull();
  const self = { __typename: 'GameSelfConnection', follow: { __typename: 'GameFollow', followedAt: 'now' } };
  const game = { __typename: 'Game', id: '1', name: 'Chess', displayName: 'Chess', self };
  cache.writeQuery({
    query: GAME_FOLLOW_STATE_QUERY,
    variables,
    data: { game, currentUser: null } as never,
  });
  unfollowGameCacheUpdate(cache, variables);
  // The display name is expected too, since clearing the follow must keep the rest of the
  // category.
  expect(read()?.game).toMatchObject({ displayName: 'Chess', self: { follow: null } });
});

it('createFollowReconciler refetches only the queries affected by an outside change, once per revision', async () => {
  // At first the service says that both users are followed. The answer is switched to null further
  // down, so a refetch shows up in the cache.
  const state = vi.fn(async ({ userID }: { userID: string }) => user(userID, edge));
  const { client, asked, follows, recordOf } = setUp({ UserFollowState: state });
  // Keeps a query active for a user, so that there is something to refetch.
  const watch = (userID: string) =>
    client.watchQuery({ query: USER_FOLLOW_STATE_QUERY, variables: { userID } }).subscribe(() => {});
  const watches = [watch('7'), watch('8')];
  await vi.waitFor(() => expect(follows('8')).toBe(true));
  // Forgets the initial reads, so that from here on the log holds only what reconciling causes.
  asked.length = 0;

  const onError = vi.fn();
  const reconcile = createFollowReconciler(client, 'me', onError);
  const change = { viewerId: 'me', channelId: '7', revision: {} };
  state.mockImplementation(async ({ userID }) => user(userID, null));
  // The second change was made by another viewer, so user 8 must not be read again.
  reconcile([change, { ...change, viewerId: 'you', channelId: '8' }]);
  // Another reconciler on the same client gets the same revision. The single request expected
  // below shows that the two don't each read it.
  createFollowReconciler(client, 'me', onError)([change]);
  const isRead = () => expect(recordOf('7')).toMatchObject({ self: { follower: null } });
  await vi.waitFor(isRead);
  expect(asked.map(({ variables }) => variables)).toEqual([{ userID: '7' }]);

  // After a failed read, the same change is applied when it is reported again.
  state.mockRejectedValueOnce(new Error('offline'));
  const next = { ...change, revision: 2 };
  reconcile([next]);
  // The failure has to be over before the change is reported again, as the mock rejects only one
  // read.
  await vi.waitFor(() => expect(onError).toHaveBeenCalledOnce());
  reconcile([next]);
  // Both changes are read in one request.
  reconcile([{ ...change, revision: 3 }]);
  await vi.waitFor(isRead);
  // One request for the first change, one that failed, and one shared by the last two reports.
  expect(asked).toHaveLength(3);
  for (const subscription of watches) subscription.unsubscribe();
});
