import { gql } from '@apollo/client';
import { useQuery } from '@apollo/client/react';
import { act, renderHook, waitFor } from '@testing-library/react';
import type { ReactNode } from 'react';
import { expect, it, vi } from 'vitest';
import { createManualLifecycle, lifecycle, noop, setNetworkType } from '#app/platform';
import { TheatreStoreProvider } from '#app/theatre-session';
import { TestProviders } from '#test/kit';
import { useReconnectRecovery } from './use-reconnect-recovery';

it('useReconnectRecovery reloads only failed queries, back online and back from the background', async () => {
  const app = createManualLifecycle();
  lifecycle.install(app);
  const failing = vi.fn(() => ({ errors: [{ message: 'service error' }] }));
  const working = vi.fn(() => ({ works: true }));
  const wrapper = ({ children }: { children?: ReactNode }) => (
    <TestProviders graphql={{ Failing: failing, Working: working }}>
      <TheatreStoreProvider>{children}</TheatreStoreProvider>
    </TestProviders>
  );
  const { result } = renderHook(
    () => {
      useReconnectRecovery(noop);
      const { error } = useQuery(gql`query Failing { fails }`);
      return { error, data: useQuery(gql`query Working { works }`).data };
    },
    { wrapper },
  );
  await waitFor(() => expect(result.current).toEqual({ error: expect.any(Error), data: { works: true } }));

  act(() => {
    setNetworkType('none');
    setNetworkType('wifi');
  });
  await waitFor(() => expect(failing).toHaveBeenCalledTimes(2));
  await waitFor(() => expect(result.current.error).toBeDefined());
  act(() => {
    app.moveTo('background');
    app.moveTo('active');
  });
  await waitFor(() => expect(failing).toHaveBeenCalledTimes(3));
  expect(working).toHaveBeenCalledTimes(1);
});
