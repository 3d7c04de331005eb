import { act, waitFor } from '@testing-library/react';
import { expect, it } from 'vitest';
import { clock } from '#app/platform';
import { createTestGraphQLClient, renderHookWithProviders, renderWithProviders } from '#test/kit';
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
  // On a slow machine the client has repeated a failed one by then.
  await waitFor(() => expect([reads > 1, hook.loading]).toEqual([true, false]));
  await act(() => hook.spend({ key: 'water', send, openedAt: clock().now() + openedAfterMs }));
  expect(ids.size).toBe(idCount);
});

it('usePointsSpend books a double tap once, although the first tap is answered before the second', async () => {
  const { result } = renderHookWithProviders(() => usePointsSpend({ scope: 'prediction/1' }));
  const booked: string[] = [];
  const tap = (key: string) => {
    const send = async () => {
      booked.push(key);
      return { error: null };
    };
    return act(() => result.current.spend({ key, send }));
  };
  for (const key of ['yes:10', 'yes:10', 'yes:250']) await tap(key);
  expect(booked).toEqual(['yes:10', 'yes:250']);
});
