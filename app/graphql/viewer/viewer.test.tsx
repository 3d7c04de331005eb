import { act, renderHook, waitFor } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { getViewerIdentity } from '#app/platform';
import { createTestGraphQLClient, TestProviders, VIEWER } from '#test/kit';
import { createServiceGraphQLClient } from '../../../test/kit/service';
import {
  BLOCKED_USERS_QUERY,
  BLOCKED_USERS_READ,
  blockUserCacheUpdate,
  getBlockedUserIds,
  unblockUserCacheUpdate,
  useBlockedUsers,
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

it('useBlockedUsers holds what was blocked while the list can’t be read, until a list has it', async () => {
  vi.useFakeTimers();
  const listOf = (...ids: string[]) => ({
    currentUser: {
      __typename: 'User' as const,
      id: VIEWER.id,
      blockedUsers: ids.map((id) => ({ __typename: 'User' as const, id })),
    },
  });
  let answer: object = { errors: [{ message: 'busy' }] };
  const { client } = createTestGraphQLClient({ BlockedUsers: () => answer as never });
  const { result } = renderHook(() => [...useBlockedUsers(true).ids], {
    wrapper: ({ children }) => <TestProviders graphql={client}>{children}</TestProviders>,
  });
  await act(() => vi.advanceTimersByTimeAsync(100));
  act(() => {
    for (const id of ['7', '8']) blockUserCacheUpdate(client.cache, id);
    unblockUserCacheUpdate(client.cache, '7');
  });
  expect(result.current).toEqual(['8']);
  // Requested before the changes.
  answer = listOf('7', '9');
  await act(() => vi.advanceTimersByTimeAsync(20_000));
  expect(result.current).toEqual(['9', '8']);
  const read = async (...ids: string[]) => {
    client.writeQuery({ query: BLOCKED_USERS_QUERY, data: listOf(...ids) });
    await act(() => vi.advanceTimersByTimeAsync(100));
    return result.current;
  };
  expect(await read('8', '9')).toEqual(['8', '9']);
  // Another device has lifted the block.
  expect(await read('9')).toEqual(['9']);
});

it('useBlockedUsers repeats a failed request, and is settled from the first response on', async () => {
  vi.useFakeTimers();
  const blocked = {
    currentUser: { __typename: 'User', id: VIEWER.id, blockedUsers: [{ __typename: 'User', id: '7' }] },
  };
  const answers: object[] = [{ errors: [{ message: 'busy' }] }, { errors: [{ message: 'busy' }] }, blocked];
  const seen: boolean[] = [];
  const { result } = renderHook(
    () => {
      const { ids, isSettled } = useBlockedUsers(true);
      seen.push(isSettled);
      return [...ids];
    },
    {
      wrapper: ({ children }) => (
        <TestProviders graphql={{ BlockedUsers: () => answers.shift() as never }}>{children}</TestProviders>
      ),
    },
  );
  await act(() => vi.advanceTimersByTimeAsync(20_000));
  expect(result.current).toEqual(['7']);
  expect(seen.slice(seen.indexOf(true))).not.toContain(false);
});

it.each([
  ['fails to load', [{ message: 'no such user', path: ['currentUser', 'blockedUsers', 0] }]],
  ['is null', undefined],
])('useBlockedUsers keeps the others blocked when an account on the list %s', async (_what, errors) => {
  const answer = {
    data: {
      currentUser: {
        __typename: 'User',
        id: VIEWER.id,
        blockedUsers: [null, { __typename: 'User', id: '7' }],
      },
    },
    errors,
  };
  const { result } = renderHook(() => [...useBlockedUsers(true).ids], {
    wrapper: ({ children }) => (
      <TestProviders graphql={{ BlockedUsers: answer as never }}>{children}</TestProviders>
    ),
  });
  await waitFor(() => expect(result.current).toEqual(['7']));
});

it('useBlockedUsers keeps known people blocked while they fail to load, and no longer once they are unblocked', async () => {
  const user = (id: string) => ({ __typename: 'User' as const, id });
  // An id that is given as null belongs to an entry that fails.
  const listOf = (...ids: (string | null)[]) => ({
    data: { currentUser: { ...user(VIEWER.id), blockedUsers: ids.map((id) => id && user(id)) } },
    errors: ids.flatMap((id, index) =>
      id ? [] : [{ message: 'timeout', path: ['currentUser', 'blockedUsers', index, 'id'] }],
    ),
  });
  let answer = listOf('7', null, '8', '9');
  const { client } = createTestGraphQLClient({ BlockedUsers: () => answer as never });
  const { result } = renderHook(() => [...useBlockedUsers(true).ids], {
    wrapper: ({ children }) => <TestProviders graphql={client}>{children}</TestProviders>,
  });
  await waitFor(() => expect(result.current).toEqual(['7', '8', '9']));
  const read = async (...entries: (string | null)[]) => {
    answer = listOf(...entries);
    const { data } = await act(() => client.query({ ...BLOCKED_USERS_READ, fetchPolicy: 'network-only' }));
    const ids = [...getBlockedUserIds(data)];
    await waitFor(() => expect(result.current).toEqual(ids));
    return ids.toSorted();
  };
  expect(await read(null, null, '8', '9')).toEqual(['7', '8', '9']);
  act(() => unblockUserCacheUpdate(client.cache, '8'));
  expect(await read(null, null, '9')).toEqual(['7', '9']);
  // Another device has lifted a block. The closed account still fails.
  expect(await read('7', null)).toEqual(['7']);
  expect(await read()).toEqual([]);
});
