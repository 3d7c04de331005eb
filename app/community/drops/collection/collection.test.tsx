import { act } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { userDropEvents } from '#app/pubsub';
import {
  createTestGraphQLClient,
  createTestPush,
  renderHookWithProviders,
  renderWithProviders,
} from '#test/kit';
import { ActiveCampaignsCard } from '.';
import { usePartnerBadgeCollection } from './use-badge-collection';

it('ActiveCampaignsCard sends no request with its flag off', async () => {
  const { client, asked } = createTestGraphQLClient();
  await act(async () => renderWithProviders(<ActiveCampaignsCard now={0} />, { graphql: client }));
  expect(asked).toEqual([]);
});

it('usePartnerBadgeCollection refetches on each push, and once more 3 s after the last', async () => {
  vi.useFakeTimers();
  const push = createTestPush();
  const BadgeCollectionEarnedRewards = vi.fn(() => ({ currentUser: null }));
  renderHookWithProviders(() => usePartnerBadgeCollection('1', []), {
    push: push.client,
    graphql: { BadgeCollectionEarnedRewards },
  });
  const requestsAfter = async (ms: number) => {
    await act(() => vi.advanceTimersByTimeAsync(ms));
    return BadgeCollectionEarnedRewards.mock.calls.length;
  };
  expect(await requestsAfter(100)).toBe(1);
  for (const expected of [2, 3, 4]) {
    act(() =>
      push.send(userDropEvents('1'), { type: 'drop-progress', data: { drop_id: 'd', channel_id: '9' } }),
    );
    expect(await requestsAfter(1000)).toBe(expected);
  }
  expect(await requestsAfter(1900)).toBe(4);
  await requestsAfter(100);
  expect(await requestsAfter(10_000)).toBe(5);
});
