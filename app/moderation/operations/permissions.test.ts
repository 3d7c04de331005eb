import { act } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { CURRENT_USER_QUERY } from '#app/graphql/viewer';
import { CURRENT_USER } from '#app/portal/testing';
import { createTestGraphQLClient, renderHookWithProviders } from '#test/kit';
import { ChannelPermission, useUserPermissionStatus } from './permissions';

const ASKED = [ChannelPermission.SendShoutout];

it('useUserPermissionStatus asks again after a failure', async () => {
  vi.useFakeTimers();
  let isOnline = false;
  const { client } = createTestGraphQLClient({
    CurrentUser: CURRENT_USER,
    async UserHasChannelPermissions({ permissions: [permission] }: { permissions: string[] }) {
      if (!isOnline) throw new Error('offline');
      const hasPermissions = [{ __typename: 'ChannelPermission', permission, hasPermission: true }];
      return { channel: { __typename: 'Channel', id: '1', hasPermissions } };
    },
  });
  await client.query({ query: CURRENT_USER_QUERY });
  const { result } = renderHookWithProviders(() => useUserPermissionStatus('1', ASKED), { graphql: client });
  await act(() => vi.advanceTimersByTimeAsync(100));
  isOnline = true;
  await act(() => vi.advanceTimersByTimeAsync(10_000));
  expect(result.current.permissions).toEqual({ [ChannelPermission.SendShoutout]: true });
});
