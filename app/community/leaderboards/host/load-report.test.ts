/*
 * Checks that a failed board query, run through the real data hook, reaches analytics as one start
 * and one error event.
 */
import { waitFor } from '@testing-library/react';
import { expect, it } from 'vitest';
import { createTestPlatform, createTestPush, renderHookWithProviders } from '#test/kit';
import { useLeaderboardAnalytics } from './analytics';
import { useLeaderboardData } from './use-leaderboard-data';

// The first case resolves with an error and a null user, the second rejects. Both leave no user in
// the answer, which the data hook needs before it calls an error a failure.
it.each([
  ['an error response', () => ({ data: { user: null }, errors: [{ message: 'service error' }] })],
  ['a lost connection', () => Promise.reject(new Error('offline'))],
])('useLeaderboardAnalytics reports %s as a failed load', async (_name, ChannelLeaderboards) => {
  const { platform, events } = createTestPlatform();
  renderHookWithProviders(() => useLeaderboardAnalytics('1', useLeaderboardData('1', undefined), false), {
    platform,
    push: createTestPush().client,
    graphql: { ChannelLeaderboards },
  });
  await waitFor(() =>
    expect(events.map(({ properties }) => properties.sub_event)).toEqual(['load_start', 'load_error']),
  );
});
