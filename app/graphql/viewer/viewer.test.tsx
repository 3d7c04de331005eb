import { renderHook, waitFor } from '@testing-library/react';
import { expect, it } from 'vitest';
import { getViewerIdentity } from '#app/platform';
import { createTestGraphQLClient, TestProviders, VIEWER } from '#test/kit';
import { createServiceGraphQLClient } from '../../../test/kit/service';
import {
  BLOCKED_USERS_QUERY,
  blockUserCacheUpdate,
  getBlockedUserIds,
  unblockUserCacheUpdate,
  useCurrentUser,
} from '.';

it('useCurrentUser fills the viewer stores, and sends no query while disabled', async () => {
  const { client } = createServiceGraphQLClient({ viewer: 'me' });
  const { result, rerender } = renderHook(useCurrentUser, {
    initialProps: false,
    wrapper: ({ children }) => <TestProviders graphql={client}>{children}</TestProviders>,
  });
  expect(result.current).toBeNull();
  rerender(true);
  await waitFor(() => expect(result.current).toMatchObject({ id: '42', login: 'me', isStaff: false }));
  expect(getViewerIdentity()).toEqual({ userId: '42', login: 'me' });
});

it('unblockUserCacheUpdate leaves the others on the block list', async () => {
  const { client } = createTestGraphQLClient({
    BlockedUsers: { currentUser: { __typename: 'User', id: VIEWER.id, blockedUsers: [] } },
  });
  await client.query({ query: BLOCKED_USERS_QUERY });
  for (const id of ['7', '8']) blockUserCacheUpdate(client.cache, id);
  unblockUserCacheUpdate(client.cache, '7');
  expect([...getBlockedUserIds(client.readQuery({ query: BLOCKED_USERS_QUERY }))]).toEqual(['8']);
});
