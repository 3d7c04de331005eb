import { act, waitFor } from '@testing-library/react';
import { expect, it } from 'vitest';
import { clock } from '#app/platform';
import { createTestGraphQLClient, renderWithProviders } from '#test/kit';
import { useChannelPoints } from '../use-channel-points';
import { usePointsSpend } from './points-spend';

it.each([
  ['the same sheet retries', -1000, true, 1],
  ['a sheet reopened at once retries', 5000, true, 1],
  ['a much later sheet buys again', 60_000, true, 2],
  ['a much later sheet retries if the refetch failed', 60_000, false, 1],
])('usePointsSpend after a lost response: %s', async (_, openedAfterMs, canRefetch, idCount) => {
  let reads = 0;
  const { client } = createTestGraphQLClient({
    ChatChannelPoints() {
      if (++reads > 1 && !canRefetch) throw new Error('offline');
      return { channel: null };
    },
  });
  const hook = {} as ReturnType<typeof usePointsSpend> & { loading: boolean };
  function Tray() {
    Object.assign(hook, usePointsSpend({ scope: 'rewards/9' }), {
      loading: useChannelPoints('orla').loading,
    });
    return null;
  }
  renderWithProviders(<Tray />, { graphql: client });
  const ids = new Set<string>();
  async function send(id: string): Promise<null> {
    ids.add(id);
    return null;
  }
  await waitFor(() => expect(hook.loading).toBe(false));
  await act(() => hook.spend({ key: 'water', send }));
  await waitFor(() => expect([reads, hook.loading]).toEqual([2, false]));
  await act(() => hook.spend({ key: 'water', send, openedAt: clock().now() + openedAfterMs }));
  expect(ids.size).toBe(idCount);
});
