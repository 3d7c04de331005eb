/*
 * Tests the streak store, the recovery flow and the Following tab's flags. The store tests use a
 * GraphQL client with queued responses and wait on `answerGeneration`, which tells them that a
 * response was published even if the counts stayed equal. The recovery test renders real
 * components and sends messages through a fake push client.
 */
import { act, renderHook, screen, waitFor } from '@testing-library/react';
import { Text } from 'react-native';
import { expect, it, vi } from 'vitest';
import { streakRecovery } from '#app/pubsub';
import {
  createTestGraphQLClient,
  createTestPlatform,
  createTestPush,
  renderHookWithProviders,
  renderWithProviders,
  TestProviders,
} from '#test/kit';
import {
  canShowFollowingWatchStreak,
  useFollowingWatchStreakFetchEnabled,
  useFollowingWatchStreakGate,
} from './flags';
import { useWatchStreakIndicatorsPresent } from './hooks';
import { WatchStreakRecoveryNotification } from './recovery-notification';
import { createWatchStreakIndicatorStore, EMPTY_WATCH_STREAK_INDICATORS } from './store';
import { useGetAllSuspendedWatchStreakBroadcasts, useStreakRecoverySync } from './suspended';

/**
 * A null id yields an entry without a channel.
 */
const streaks = (...entries: [string | null, number][]) => ({
  batchGetWatchStreaks: entries.map(([id, value]) => ({ channel: id && { id }, value })),
});

/** A store whose requests get these responses in turn. */
function setUp(...answers: Record<string, unknown>[]) {
  // Each request takes the next answer, and an empty object once they run out.
  const { client, asked } = createTestGraphQLClient({ BatchGetWatchStreaks: () => answers.shift() ?? {} });
  const reportError = vi.fn();
  const store = createWatchStreakIndicatorStore({ client, enabled: true, reportError });
  // Joins id and count, so channel a with 4 reads 'a4'. It asks the store anew each time, because
  // the state spread into the result below is a snapshot whose `indicators` never change.
  const counts = () =>
    [...store.getState().indicators.values()].map(({ channelID, count }) => channelID + count);
  const answered = (count: number) => expect.poll(() => store.getState().answerGeneration).toBe(count);
  return { ...store.getState(), store, asked, counts, answered, reportError };
}

it('createWatchStreakIndicatorStore requests once per generation, and drops an overtaken response', async () => {
  const { fetch, reset, asked, counts, answered } = setUp(
    streaks(['old', 1]),
    streaks(['a', 4], ['b', 0], [null, 3], ['a', 9]),
  );
  fetch();
  // Sends nothing, since this generation has started already.
  fetch();
  // Starts the second request while the first is in flight. The two are identical, so Apollo would
  // merge them if deduplication were on, and `asked` would hold one.
  reset();
  await answered(1);
  // Of the second response, b is dropped for its 0 and the null channel is skipped. The later a
  // entry overwrites the 4 with 9.
  expect(counts()).toEqual(['a9']);
  expect(asked).toHaveLength(2);
});

it('createWatchStreakIndicatorStore forgets claimed impressions on a reset, unless told to keep them', async () => {
  const same = streaks(['a', 4]);
  const { store, fetch, reset, claimImpression, answered } = setUp(same, same, same);
  fetch();
  await answered(1);
  const { indicators } = store.getState();
  expect(claimImpression('a')).toBe(true);
  reset({ keepImpressions: true });
  await answered(2);
  reset();
  // The reset only schedules the forgetting. Until its response is published, the old claim
  // stands.
  expect(claimImpression('a')).toBe(false);
  await answered(3);
  expect(claimImpression('a')).toBe(true);
  // Three equal responses keep the first map, so subscribers that select it don't re-render.
  expect(store.getState().indicators).toBe(indicators);
});

it('createWatchStreakIndicatorStore clears the counts when disabled, and reports a failed request', async () => {
  const { store, fetch, setEnabled, counts, answered, reportError } = setUp(streaks(['a', 4]), {
    errors: [{ message: 'down' }],
  });
  fetch();
  await answered(1);
  // Clears the counts at once without counting as an answer, so the generation stays at 1.
  setEnabled(false);
  expect(counts()).toEqual([]);
  setEnabled(true);
  // The failed request still publishes an empty answer, which raises the generation to 2.
  await answered(2);
  expect(store.getState().indicators).toBe(EMPTY_WATCH_STREAK_INDICATORS);
  expect(reportError.mock.lastCall?.[1].tags).toMatchObject({ vx_operation: 'BatchGetWatchStreaks' });
});

it('createWatchStreakIndicatorStore counts only the first mock publication as an answer', () => {
  const { store, ensureChannels, setMock, counts } = setUp();
  // Mock mode is still off, so this only records the ids for later.
  ensureChannels(['a', 'b', 'c']);
  // Publishes a, b and c synchronously as the answer of a new generation, so no wait is needed.
  setMock(true);
  // Adds d within the same generation: the counts change, but `answerGeneration` stays at 1.
  ensureChannels(['d']);
  expect(counts()).toEqual(['a3', 'b1', 'c12', 'd7']);
  expect(store.getState().answerGeneration).toBe(1);
});

it('useStreakRecoverySync ends any channel’s eligibility, and the notice shows for its own for 8 s', async () => {
  const missed = (id: string, state: string) => ({
    __typename: 'WatchStreakMissedStream',
    broadcastIdentifiers: [{ __typename: 'Broadcast', id: `of-${id}` }],
    startedAt: null,
    endedAt: null,
    expiresAt: null,
    state,
    channel: { __typename: 'Channel', id, displayName: id, name: id },
  });
  // Mounts the sync, a reader of the cached streaks and the notice for channel a together, so one
  // message can be seen in both places. The empty id checks that a missing broadcast is never
  // eligible.
  function Card() {
    useStreakRecoverySync();
    const { isBroadcastEligible } = useGetAllSuspendedWatchStreakBroadcasts(true);
    return (
      <>
        <Text>eligible: {['of-a', 'of-b', 'of-c', ''].filter(isBroadcastEligible).join()}</Text>
        <WatchStreakRecoveryNotification channelID="a" login="a" profileImageURL={null} />
      </>
    );
  }
  const push = createTestPush();
  const suspendedWatchStreaks = [
    missed('a', 'SUSPENDED'),
    missed('b', 'SUSPENDED'),
    missed('c', 'RECOVERED'),
  ];
  renderWithProviders(<Card />, {
    platform: createTestPlatform({ session: { isLoggedIn: true, userId: '42' } }).platform,
    push: push.client,
    graphql: { SuspendedWatchStreaks: { suspendedWatchStreaks } },
  });
  // The topic has to carry the session's user id, 42, or the hooks wouldn't receive the message.
  const recover = (channel_id: string) =>
    act(() =>
      push.send(streakRecovery('42'), {
        type: 'streak-recovered',
        data: { channel_id, watch_streak_value: '5' },
      }),
    );
  await screen.findByText('eligible: of-a,of-b');
  recover('b');
  await screen.findByText('eligible: of-a');
  // Channel b's recovery changed the shared cache, yet a's notice stays hidden.
  expect(screen.queryByTestId('watch-streak-recovery')).toBeNull();

  // Switched on only now, because the `findByText` calls above wait in real time, and before the
  // notice mounts, so that its 8 seconds run on the fake clock.
  vi.useFakeTimers();
  recover('a');
  act(() => void vi.advanceTimersByTime(7999));
  expect(screen.getByTestId('watch-streak-recovery').textContent).toContain('5');
  act(() => void vi.advanceTimersByTime(1));
  expect(screen.queryByTestId('watch-streak-recovery')).toBeNull();
});

// Each row holds the switches that are on, the eligibility, the experiments that may be read and
// whether streaks can show. The third row has its switch on but isn't eligible, so reading the
// experiment there would record a false exposure.
it.each([
  [{}, true, [], false],
  [{ pemmaro_following_ws_tag: true }, true, ['ws-following-tab'], true],
  [{ pemmaro_ws_following_prioritization: true }, false, [], false],
  [{ pemmaro_ws_following_prioritization: true }, true, ['ws-following-tab-prioritization'], true],
])('useFollowingWatchStreakGate: %o, eligible %s, reads %o', (flags, isEligible, experiments, canShow) => {
  const { platform } = createTestPlatform({ flags });
  const read = new Set<string>();
  // `Set.add` returns the set, which is truthy, so each read is recorded and answered with
  // 'treatment'.
  if (platform.flags) platform.flags.getString = (name) => read.add(name) && 'treatment';
  const { result } = renderHook(() => useFollowingWatchStreakGate(isEligible), {
    wrapper: (props) => <TestProviders {...props} platform={platform} />,
  });
  // The prefix leaves out other string flags that might be read during the render.
  expect([...read].filter((name) => name.startsWith('ws-'))).toEqual(experiments);
  expect(canShowFollowingWatchStreak(result.current)).toBe(canShow);
  // Loading follows the switches alone, so it is on in the ineligible row too.
  expect(result.current.fetchEnabled).toBe(Object.keys(flags).length > 0);
});

// Either switch is enough, as in the full gate, but no eligibility is passed.
it.each([
  [{}, false],
  [{ pemmaro_following_ws_tag: true }, true],
  [{ pemmaro_ws_following_prioritization: true }, true],
])('useFollowingWatchStreakFetchEnabled with %j: %s', (flags, isEnabled) => {
  const { result } = renderHookWithProviders(
    useFollowingWatchStreakFetchEnabled,
    createTestPlatform({ flags }),
  );
  expect(result.current).toBe(isEnabled);
});

it('useWatchStreakIndicatorsPresent turns true with the first streak', async () => {
  const { store, fetch } = setUp(streaks(['a', 4]));
  const { result } = renderHook(() => useWatchStreakIndicatorsPresent(store));
  expect(result.current).toBe(false);
  // `void` discards the promise, so `act` stays synchronous and `waitFor` does the waiting for the
  // response.
  act(() => void fetch());
  await waitFor(() => expect(result.current).toBe(true));
});
