import { act, waitFor } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { DOUBLE_TAP_MS } from '#app/components';
import { clock } from '#app/platform';
import { createTestGraphQLClient, renderHookWithProviders, renderWithProviders } from '#test/kit';
import { useChannelPoints } from '../use-channel-points';
import { usePointsSpend } from './points-spend';

it.each([
  ['a repeat', 60_000, undefined, true, 1],
  ['the same text in a later composer', 60_000, 'hello ', true, 1],
  ['another text in the same composer', -1000, 'hi', true, 1],
  ['another text in a composer opened at once', 5000, 'hi', true, 1],
  ['another text much later', 60_000, 'hi', true, 2],
  ['another text much later, if the refetch failed', 60_000, 'hi', false, 1],
])('usePointsSpend after a lost response: %s', async (_, openedAfterMs, text, canRefetch, idCount) => {
  const typed = (text: string, ms: number) => ({ text, openedAt: clock().now() + ms });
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
  await act(() => hook.spend({ key: 'ask', send, typed: text ? typed('hello', 0) : undefined }));
  // On a slow machine the client has repeated a failed one by then.
  await waitFor(() => expect([reads > 1, hook.loading]).toEqual([true, false]));
  await act(() => hook.spend({ key: 'ask', send, typed: text ? typed(text, openedAfterMs) : undefined }));
  expect(ids.size).toBe(idCount);
});

it('usePointsSpend books a double tap once, although the first tap is answered before the second', async () => {
  vi.useFakeTimers();
  const { result } = renderHookWithProviders(() => usePointsSpend({ scope: 'prediction/1' }));
  const booked: string[] = [];
  const tap = (key: string) => {
    const send = async () => {
      booked.push(key);
      return { error: null };
    };
    return act(() => result.current.spend({ key, send }));
  };
  await tap('yes:10');
  // The phone is busy, so the second tap comes late.
  vi.setSystemTime(Date.now() + 2 * DOUBLE_TAP_MS);
  for (const key of ['yes:10', 'yes:250']) await tap(key);
  expect(booked).toEqual(['yes:10', 'yes:250']);
  // Whoever goes on voting soon taps again.
  await act(() => vi.advanceTimersByTimeAsync(1.5 * DOUBLE_TAP_MS));
  await tap('yes:250');
  expect(booked).toHaveLength(3);
});
