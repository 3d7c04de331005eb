/*
 * Tests the follow feature of the feed cards and their loading spinner through the public exports.
 * The follow tests render a small probe component against canned GraphQL answers and read its
 * button text, "stranger" or "follows", as the visible state. Recorded analytics events show which
 * outcomes were reported. Several tests assert straight after a click, before any answer can
 * arrive, to tell an optimistic change from a confirmed one.
 */
import { act, fireEvent, screen, waitFor } from '@testing-library/react';
import { useState } from 'react';
import { expect, it, vi } from 'vitest';
import {
  createTestGraphQLClient,
  createTestPlatform,
  type GraphQLAnswers,
  renderWithProviders,
} from '#test/kit';
import { buildFeedFollowEventProps, StreamLoadingSpinner, useFollow, useSyncFollowOnFeedVisible } from '.';

it('buildFeedFollowEventProps keeps nulls, and omits what the caller left out', () => {
  const told = buildFeedFollowEventProps(
    { channelId: '7', channelGame: null, itemTrackingId: null },
    { ctaVisible: false },
  );
  expect(told).toMatchObject({ channel_state: 'live', src: 'feed', item_tracking_id: null });
  // `channelGame` is null here, yet both game properties are missing, because the builder drops
  // them for null as well as undefined. The other two were never given.
  for (const name of ['channel_game', 'game', 'location', 'play_session_id'])
    expect(told).not.toHaveProperty(name);
});

it('StreamLoadingSpinner shows only when the video loads slowly', () => {
  vi.useFakeTimers();
  const { rerender } = renderWithProviders(<StreamLoadingSpinner loading />);
  const isShown = () => screen.queryByTestId('feed-stream-loading-spinner') !== null;
  // The two steps pin the delay to exactly 1000 ms: hidden at 999, shown one millisecond later.
  act(() => void vi.advanceTimersByTime(999));
  expect(isShown()).toBe(false);
  act(() => void vi.advanceTimersByTime(1));
  expect(isShown()).toBe(true);
  rerender(<StreamLoadingSpinner loading={false} />);
  // Loading again must start a new delay, so the spinner can't reappear at once.
  rerender(<StreamLoadingSpinner loading />);
  expect(isShown()).toBe(false);
});

const USER = { __typename: 'User', id: '7', self: { __typename: 'UserSelfConnection', follower: null } };
const FOLLOWER = {
  __typename: 'FollowerEdge',
  followedAt: '2024-01-01T00:00:00Z',
  disableNotifications: false,
};

/**
 * Joins the two hooks as a card does: both write to one follow state, and `hasInteracted` from the
 * first tells the second whether the viewer has acted here.
 */
function FollowProbe({ feedVisible = true, initial = false, isRequested = false }) {
  const [isFollowing, setFollowing] = useState(initial);
  const { follow, doUnfollow, hasInteracted } = useFollow({
    broadcasterId: '7',
    channelDisplayName: 'Orla',
    displayName: 'Orla',
    onFollowState: setFollowing,
    getEventProperties: () => ({}),
  });
  useSyncFollowOnFeedVisible({
    broadcasterId: '7',
    feedVisible,
    isActive: true,
    hasInteracted,
    isRequested: () => isRequested,
    onFollowState: setFollowing,
  });
  return (
    <button type="button" onClick={() => void (isFollowing ? doUnfollow() : follow())}>
      {isFollowing ? 'follows' : 'stranger'}
    </button>
  );
}

/**
 * `initial` only seeds the probe's state, so the rerenders in `setVisible` keep whatever the
 * viewer has changed since. A challenge is answered with 'dismissed', which stands for a viewer
 * who declines the verification.
 */
function renderFollow(graphql: GraphQLAnswers, initial = false) {
  const { platform, events } = createTestPlatform();
  const view = renderWithProviders(<FollowProbe initial={initial} />, {
    platform,
    graphql: createTestGraphQLClient(
      { FollowNotifications: { user: null }, ...graphql },
      { presentChallenge: async () => 'dismissed' },
    ).client,
  });
  const setVisible = (feedVisible: boolean, isRequested = false) =>
    view.rerender(<FollowProbe initial={initial} feedVisible={feedVisible} isRequested={isRequested} />);
  return { setVisible, told: () => events.map(({ event }) => event) };
}

it('useFollow follows optimistically, and explains a refusal', async () => {
  const { told } = renderFollow({
    FollowUser: {
      followUser: {
        __typename: 'FollowUserPayload',
        follow: null,
        error: { __typename: 'FollowUserError', code: 'FORBIDDEN' },
      },
    },
  });
  fireEvent.click(screen.getByText('stranger'));
  // No await comes between the click and this line, so the text changed without waiting for the
  // server.
  expect(screen.getByText('follows')).toBeTruthy();
  await screen.findByText(/Orla/);
  expect(screen.getByText('stranger')).toBeTruthy();
  // The attempt is recorded although the server refused, but no 'follow' event comes after it.
  expect(told()).toEqual(['follow_attempt']);
});

it.each([
  ['follow', 'stranger', 'follows'],
  ['unfollow', 'follows', 'stranger'],
])('useFollow: a declined verification takes back the %s, without a message', async (_, before, after) => {
  const challenged = { data: null, extensions: { challenge: { type: 'challenge-gates' } } };
  renderFollow({ FollowUser: challenged, UnfollowUser: challenged }, before === 'follows');
  fireEvent.click(screen.getByText(before));
  expect(screen.getByText(after)).toBeTruthy();
  // Waits for the rollback. Checking for the error message any earlier would prove nothing.
  await screen.findByText(before);
  expect(screen.queryByText('Something went wrong. Please try again.')).toBeNull();
});

it('useFollow confirms an unfollow only when it succeeded', async () => {
  // The answer below reads this variable at each call, so the same mounted button fails first and
  // succeeds later.
  let isOffline = true;
  const { told } = renderFollow(
    {
      UnfollowUser: () => {
        if (isOffline) throw new Error('offline');
        return {
          unfollowUser: { __typename: 'UnfollowUserPayload', follow: { __typename: 'Follow', user: USER } },
        };
      },
    },
    true,
  );
  fireEvent.click(screen.getByText('follows'));
  await screen.findByText('Something went wrong. Please try again.');
  // After the failure the viewer still follows, and no 'unfollow' has been recorded.
  expect([screen.queryByText('follows') !== null, told()]).toEqual([true, []]);
  isOffline = false;
  fireEvent.click(screen.getByText('follows'));
  await screen.findByText('Unfollowed Orla');
  expect(told()).toEqual(['unfollow']);
});

it('useSyncFollowOnFeedVisible refetches the follow state on return, unless the viewer changed it here', async () => {
  // Holds the resolver of each refetch, so the test decides when an answer arrives and can let the
  // viewer act first.
  const answers: ((follower: object | null) => void)[] = [];
  const ask = () =>
    new Promise<Record<string, unknown>>((resolve) =>
      answers.push((follower) => resolve({ user: { ...USER, self: { ...USER.self, follower } } })),
    );
  const { setVisible } = renderFollow({ UserFollowState: ask });
  setVisible(false);
  // While `isRequested` returns true, coming back to the feed must not refetch.
  setVisible(true, true);
  expect(answers).toHaveLength(0);
  setVisible(false);
  setVisible(true);
  await waitFor(() => expect(answers).toHaveLength(1));
  answers[0]?.(FOLLOWER);
  await screen.findByText('follows');
  setVisible(false);
  setVisible(true);
  await waitFor(() => expect(answers).toHaveLength(2));
  // The second refetch is still open when the viewer unfollows. Its late answer says "follows" and
  // must not undo that choice.
  fireEvent.click(screen.getByText('follows'));
  answers[1]?.(FOLLOWER);
  // Lets the late answer be processed. Without this the assertion could pass before the answer had
  // any chance to change the state.
  await act(async () => {});
  expect(screen.getByText('stranger')).toBeTruthy();
});
