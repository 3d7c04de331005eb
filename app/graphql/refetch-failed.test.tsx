import { type ApolloClient, gql } from '@apollo/client';
import { useApolloClient, useQuery } from '@apollo/client/react';
import { act, renderHook, waitFor } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { createManualLifecycle, lifecycle, noop, setNetworkType } from '#app/platform';
import { TestProviders } from '#test/kit';
import { rereadQueries, useFailedQueryRecovery } from '.';

it('useFailedQueryRecovery and rereadQueries refetch only what they should, and repeat what fails', async () => {
  let client: ApolloClient | undefined;
  const app = createManualLifecycle();
  lifecycle.install(app);
  const failing = vi.fn(() => ({ errors: [{ message: 'service error' }] }));
  const working = vi.fn(() => ({ works: true }));
  const { result } = renderHook(
    () => {
      client = useApolloClient();
      useFailedQueryRecovery(client);
      const { error } = useQuery(gql`query Failing { fails }`);
      return { error, data: useQuery(gql`query Working { works }`).data };
    },
    {
      wrapper: ({ children }) => (
        <TestProviders graphql={{ Failing: failing, Working: working }}>{children}</TestProviders>
      ),
    },
  );
  await waitFor(() => expect(result.current).toEqual({ error: expect.any(Error), data: { works: true } }));

  vi.useFakeTimers();
  const callsAfter = async (ms: number, happen: () => unknown) => {
    failing.mockClear();
    act(() => void happen());
    await act(() => vi.advanceTimersByTimeAsync(ms));
    return failing.mock.calls.length;
  };
  const reconnect = () => {
    setNetworkType('none');
    setNetworkType('wifi');
  };
  expect(await callsAfter(100, reconnect)).toBe(1);
  // The network refused that one, too.
  expect(await callsAfter(60_000, noop)).toBe(2);
  const returnToApp = () => {
    app.moveTo('background');
    app.moveTo('active');
  };
  expect(await callsAfter(60_000, returnToApp)).toBe(1);
  // At once, then after 3 and 6 seconds more.
  const reread = () => client && rereadQueries(client, ['Failing', 'NotMounted']);
  expect(await callsAfter(10_000, reread)).toBe(3);
  expect(working).toHaveBeenCalledTimes(1);
});
