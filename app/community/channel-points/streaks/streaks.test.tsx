import { act, renderHook, waitFor } from '@testing-library/react';
import type { ReactNode } from 'react';
import { expect, it } from 'vitest';
import { streakRecovery, watchStreak } from '#app/pubsub';
import { createTestGraphQLClient, createTestPush, renderHookWithProviders, TestProviders } from '#test/kit';
import { setStreak, streakOf } from '../../../../service/domains/watch-streaks/state';
import { requireUser } from '../../../../service/world';
import { createServiceGraphQLClient, holdNextResponse } from '../../../../test/kit/service';
import { useShareMilestone } from './share';
import { useWatchStreakData } from './streak-data';
import { useWatchStreakPill } from './streak-pill';

function setUp(channelLogin: string) {
  const { client, world } = createServiceGraphQLClient({ viewer: 'me' });
  const push = createTestPush();
  const viewerId = world.userByLogin('me')?.id;
  return {
    client,
    world,
    channelId: world.userByLogin(channelLogin)?.id,
    viewerId,
    wrapper: ({ children }: { children?: ReactNode }) => (
      <TestProviders graphql={client} push={push.client}>
        {children}
      </TestProviders>
    ),
    count: (value: number, hasReset = false, details: object = {}) =>
      act(() =>
        push.send(watchStreak(viewerId), {
          type: 'watch-streak',
          data: { watch_streak_value: String(value), watch_streak_reset: hasReset, ...details },
        }),
      ),
    recover: (data: object) =>
      act(() => push.send(streakRecovery(viewerId), { type: 'streak-recovered', data })),
  };
}

it('useWatchStreakData ends a suspension by a recovery for its own channel', async () => {
  const { channelId, viewerId, wrapper, recover } = setUp('sable');
  const { result } = renderHook(() => useWatchStreakData(channelId, viewerId), { wrapper });
  await waitFor(() => expect(result.current.isSuspended).toBe(true));
  const saved = {
    watch_streak_value: '6',
    missed_streams: [{ broadcast_ids: result.current.missedBroadcastIDs, status: 'RECOVERED' }],
  };
  recover({ ...saved, channel_id: 'another' });
  expect(result.current).toMatchObject({ isSuspended: true, milestone: { count: 5 } });
  recover({ ...saved, channel_id: channelId });
  expect(result.current).toMatchObject({
    isSuspended: false,
    missedBroadcastIDs: [],
    milestone: { count: 6 },
  });
});

it('useWatchStreakData tells a later reader of a reset, until the last reader unmounts', async () => {
  const { channelId, viewerId, wrapper, count } = setUp('orla');
  const read = () => renderHook(() => useWatchStreakData(channelId, viewerId), { wrapper });
  const first = read();
  count(1, true);
  const second = read();
  expect(second.result.current.milestone).toMatchObject({ count: 1, hasReset: true });
  first.unmount();
  second.unmount();
  const third = read();
  await waitFor(() => expect(third.result.current.milestone).toMatchObject({ count: 4, hasReset: false }));
});

it('useWatchStreakData offers to share the next milestone after the last one was shared', async () => {
  const { world, channelId, viewerId, wrapper, count } = setUp('orla');
  const streak = streakOf(world, requireUser(world, 'me'), requireUser(world, 'orla'));
  Object.assign(streak ?? {}, { isShared: true });
  const { result } = renderHook(() => useWatchStreakData(channelId, viewerId), { wrapper });
  await waitFor(() => expect(result.current.milestone?.shareStatus).toBe('SHARED'));
  count(5, false, { milestone_id: 'next', share_status: 'CAN_SHARE' });
  expect(result.current.milestone).toMatchObject({ count: 5, shareStatus: 'CAN_SHARE' });
});

it('useWatchStreakData lets a later answer replace what a message said', async () => {
  const { world, channelId, viewerId, wrapper, count } = setUp('orla');
  const { result } = renderHook(() => useWatchStreakData(channelId, viewerId), { wrapper });
  await waitFor(() => expect(result.current.milestone?.count).toBe(4));
  count(5);
  setStreak(world, requireUser(world, 'me'), requireUser(world, 'orla'), 7);
  await waitFor(() => expect(result.current.milestone?.count).toBe(7));
});

it('useWatchStreakPill shows the first rise, and drops it on a fall or for a tray', async () => {
  const { channelId: channelID, viewerId: currentUserID, wrapper, count } = setUp('orla');
  const { result, rerender } = renderHook(
    (isTrayOpen: boolean) => ({
      pill: useWatchStreakPill({ channelID, currentUserID, isTrayOpen, enabled: true }),
      loading: useWatchStreakData(channelID, currentUserID).loading,
    }),
    { wrapper, initialProps: false },
  );
  await waitFor(() => expect(result.current).toEqual({ pill: null, loading: false }));
  const pills = [5, 6, 2, 3].map((value) => {
    count(value);
    return result.current.pill?.value;
  });
  expect(pills).toEqual([5, 5, undefined, 3]);
  rerender(true);
  rerender(false);
  expect(result.current.pill).toBeNull();
});

it('useWatchStreakPill doesn’t take a failed request for a streak of 0', async () => {
  const { client, channelId: channelID, viewerId: currentUserID, wrapper } = setUp('orla');
  const fail = holdNextResponse(client);
  const { result } = renderHook(
    () => ({
      pill: useWatchStreakPill({ channelID, currentUserID, isTrayOpen: false, enabled: true }),
      other: useWatchStreakData(channelID, currentUserID),
    }),
    { wrapper },
  );
  await act(() => fail(new Error('No network')));
  act(() => result.current.other.refetch());
  await waitFor(() => expect(result.current.other.milestone?.count).toBe(4));
  expect(result.current.pill).toBeNull();
});

it.each([
  ['  ', null, true, {}],
  [' hi ', { __typename: 'ShareViewerMilestoneError', code: 'FORBIDDEN' }, false, { messageBody: 'hi' }],
])('useShareMilestone sends "%s" once for two presses', async (text, error, isShared, body) => {
  const { client, asked } = createTestGraphQLClient({
    ShareMilestone: { shareViewerMilestone: { __typename: 'ShareViewerMilestonePayload', error } },
  });
  const ids = { channelID: '900', milestoneID: 'm' };
  const { result } = renderHookWithProviders(() => useShareMilestone({ ...ids, threshold: 5 }), {
    graphql: client,
  });
  const { submitShare } = result.current;
  expect(await act(() => Promise.all([submitShare(text), submitShare(text)]))).toEqual([isShared, false]);
  expect(asked.map(({ variables }) => variables.input)).toEqual([{ ...ids, ...body }]);
});

it('useShareMilestone fails on a response without its payload', async () => {
  const { client } = createTestGraphQLClient({ ShareMilestone: { shareViewerMilestone: null } });
  const { result } = renderHookWithProviders(
    () => useShareMilestone({ channelID: '900', milestoneID: 'm', threshold: 5 }),
    { graphql: client },
  );
  expect(await act(() => result.current.submitShare(''))).toBe(false);
});
