import { act } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { noop } from '#app/platform';
import { userZibsBalance } from '#app/pubsub';
import { createTestGraphQLClient, createTestPush, renderHookWithProviders } from '#test/kit';
import { useRefetchZibsBalance, useZibsBalanceSync, ZIBS_BALANCE_QUERY } from '.';

it('useRefetchZibsBalance repeats a failed request, although the store that made it has closed', async () => {
  vi.useFakeTimers();
  const { client, asked } = createTestGraphQLClient({ ChatCheermotes: { errors: [{ message: 'down' }] } });
  const { result, unmount } = renderHookWithProviders(() => useRefetchZibsBalance('orla'), {
    graphql: client,
  });
  result.current();
  await act(() => vi.advanceTimersByTimeAsync(100));
  expect(asked).toHaveLength(1);
  unmount();
  await act(() => vi.advanceTimersByTimeAsync(4000));
  expect(asked).toHaveLength(2);
});

it('useZibsBalanceSync keeps a pushed balance although the response to an older request comes later', async () => {
  vi.useFakeTimers();
  const balanceOf = (zibsBalance: number) => ({ currentUser: { __typename: 'User', id: '1', zibsBalance } });
  let answerOlder: (answer: Record<string, unknown>) => void = noop;
  const { client } = createTestGraphQLClient({
    ChatCheermotes: () => new Promise((resolve) => (answerOlder = resolve)),
    ZibsBalance: balanceOf(600),
  });
  client.writeQuery({ query: ZIBS_BALANCE_QUERY, data: balanceOf(100) as never });
  const push = createTestPush();
  const { result } = renderHookWithProviders(
    () => {
      useZibsBalanceSync('1', true);
      return useRefetchZibsBalance('orla');
    },
    { graphql: client, push: push.client },
  );
  result.current();
  await act(() => vi.advanceTimersByTimeAsync(100));
  act(() => push.send(userZibsBalance('1'), { message_type: 'balance_update', data: { balance: 600 } }));
  answerOlder({ cheerConfig: null, channel: null, ...balanceOf(100) });
  await act(() => vi.advanceTimersByTimeAsync(1000));
  expect(client.readQuery({ query: ZIBS_BALANCE_QUERY })).toMatchObject(balanceOf(600));
});
