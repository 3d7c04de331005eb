/*
 * Exercises unfollowing from the channel menu against a scripted GraphQL client. A shared helper
 * renders the menu, taps the item twice and returns probes for the hidden row, the cached follow
 * state, the requests and the reports. The tests then vary only the server's answer: confirmed,
 * failed, or still pending when the viewer follows again.
 */
import { act, fireEvent, screen, waitFor } from '@testing-library/react';
import { expect, it } from 'vitest';
import { changeFollow, isFollowing, USER_FOLLOW_STATE_QUERY } from '#app/follow';
import { noop } from '#app/platform';
import {
  createTestGraphQLClient,
  createTestPlatform,
  type GraphQLAnswers,
  renderWithProviders,
} from '#test/kit';
import { createFollowMemory, type FeedServices, FeedServicesProvider } from '../../context';
import { createUnfollowedChannelsStore } from '../stores';
import { FollowingChannelMenu } from './channel-menu';

const TARGET = { channelId: '1', login: 'orla', displayName: 'Orla', isLive: false };
const FOLLOW_STATE = { query: USER_FOLLOW_STATE_QUERY, variables: { userID: '1' } };

async function tapUnfollowTwice(UnfollowUser: GraphQLAnswers[string]) {
  const { platform, events, errors } = createTestPlatform();
  const follower = { __typename: 'FollowerEdge', followedAt: '2020-01-01T00:00:00Z' };
  const user = { __typename: 'User', id: '1', self: { __typename: 'UserSelfConnection', follower } };
  const { client, asked } = createTestGraphQLClient({
    UnfollowUser,
    FollowUser: {
      followUser: { __typename: 'FollowUserPayload', follow: { __typename: 'Follow', user }, error: null },
    },
    UserFollowState: { user },
    FollowNotifications: { user },
  });
  // Fills the cache first, so `isFollowed` has a follow state to read and a rollback has one to
  // restore.
  await client.query(FOLLOW_STATE);
  const store = createUnfollowedChannelsStore();
  const follows = createFollowMemory();
  // Only `follows` is supplied; the cast hides that every other feed service is undefined in these
  // tests.
  renderWithProviders(
    <FeedServicesProvider value={{ follows } as unknown as FeedServices}>
      <FollowingChannelMenu visible target={TARGET} store={store} onClose={noop} />
    </FeedServicesProvider>,
    { platform, graphql: client },
  );
  const item = await screen.findByText('Unfollow Orla');
  fireEvent.click(item);
  // Sent with no await in between, so the second tap lands while the first request is unanswered.
  fireEvent.click(item);
  const isHidden = () => store.getState().unfollowedIds.has('1');
  // Checked before any response can arrive, which proves that the row is hidden optimistically.
  expect(isHidden()).toBe(true);
  return {
    client,
    asked,
    events,
    errors,
    isHidden,
    follows,
    isFollowed: () => isFollowing(client.readQuery(FOLLOW_STATE)?.user),
  };
}

it('FollowingChannelMenu unfollows once, and tracks it when confirmed', async () => {
  const follow = { __typename: 'Follow', user: { __typename: 'User', id: '1' } };
  const { asked, events, isHidden, follows, isFollowed } = await tapUnfollowTwice({
    unfollowUser: { __typename: 'UnfollowUserPayload', follow },
  });
  await screen.findByText('Unfollowed Orla');
  // Filtered by name because the client also records other operations, such as the follow-state
  // query.
  expect(asked.filter(({ operationName }) => operationName === 'UnfollowUser')).toHaveLength(1);
  expect([isHidden(), isFollowed(), follows.get('1')]).toEqual([true, false, false]);
  expect(events).toMatchObject([
    { event: 'unfollow', properties: { src: 'following', channel_state: 'offline' } },
  ]);
});

// The two failures take different routes: a null `follow` in a normal response, and a rejected
// request. Both must undo the optimistic change, send no unfollow event and report a warning with
// the matching type.
it.each([
  ['gql-graphql', { unfollowUser: { __typename: 'UnfollowUserPayload', follow: null } }],
  ['gql-network', () => Promise.reject(new Error('offline'))],
])('FollowingChannelMenu restores the row and the follow after a %s failure', async (type, response) => {
  const { events, errors, isHidden, isFollowed } = await tapUnfollowTwice(response);
  await screen.findByText("Couldn't unfollow Orla. Try again.");
  expect([isHidden(), isFollowed()]).toEqual([false, true]);
  expect(events).toEqual([]);
  expect(errors).toMatchObject([{ report: { level: 'warning', tags: { vx_error_type: type } } }]);
});

it('FollowingChannelMenu shows the row again when the viewer follows the channel before the response', async () => {
  let respond = (_response: Record<string, unknown>) => {};
  // The promise stays pending until `respond` is called, which keeps the unfollow in flight while
  // the follow begins.
  const { client, isHidden } = await tapUnfollowTwice(() => new Promise((resolve) => (respond = resolve)));
  const following = changeFollow(client, '1', true);
  respond({ unfollowUser: { __typename: 'UnfollowUserPayload', follow: null } });
  // The follow is awaited inside `act` so that the renders it causes are flushed before the row is
  // checked.
  await act(async () => void (await following));
  await waitFor(() => expect(isHidden()).toBe(false));
});
