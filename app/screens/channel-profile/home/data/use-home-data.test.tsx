import { ApolloLink } from '@apollo/client';
import { act, renderHook, waitFor } from '@testing-library/react';
import { delay } from 'rxjs';
import { expect, it, vi } from 'vitest';
import { BLOCKED_USERS_QUERY } from '#app/graphql/viewer';
import { AuthSession } from '#app/session';
import { renderHookWithProviders, TestProviders, VIEWER } from '#test/kit';
import { createServiceGraphQLClient, holdNextResponse } from '../../../../../test/kit/service';
import type { ChannelProfileUser } from '../../core';
import { useChannelProfileHomeData } from './use-home-data';

/** Home of an offline channel that endorses a live one. To a follower, that stream comes before the last broadcast. */
function open(token: string | null) {
  const { client, world } = createServiceGraphQLClient({ viewer: VIEWER.login });
  const deliverBlockList = holdNextResponse(client);
  void client.query({ query: BLOCKED_USERS_QUERY });
  const profile = { ...world.userByLogin('mabel'), self: { follower: {} } } as ChannelProfileUser;
  const session = new AuthSession({ load: () => token, save() {} });
  const { result } = renderHookWithProviders(() => useChannelProfileHomeData(profile, true), {
    graphql: client,
    session,
  });
  const kinds = () =>
    result.current.status === 'ready' ? result.current.data.hero.map(({ kind }) => kind) : [];
  return { client, session, deliverBlockList, kinds };
}

it.each([
  ['with the page, comes first', 0, ['autohost', 'video', 'video']],
  ['after the viewer may reach for a card, waits for the next visit', 400, ['video', 'video']],
])('useChannelProfileHomeData: an endorsed stream that is known %s', async (_when, waitMs, hero) => {
  vi.useFakeTimers();
  const { deliverBlockList, kinds } = open('token');
  await vi.waitFor(() => expect(kinds()).not.toEqual([]), { interval: 10 });
  await act(() => vi.advanceTimersByTimeAsync(waitMs));
  await act(() => deliverBlockList());
  expect(kinds()).toEqual(hero);
});

it('useChannelProfileHomeData: after a login, an endorsed stream shows however late the page is', async () => {
  vi.useFakeTimers();
  const { client, session, kinds } = open(null);
  await vi.waitFor(() => expect(kinds()).not.toEqual([]), { interval: 10 });
  client.setLink(
    new ApolloLink((operation, forward) => forward(operation).pipe(delay(1000))).concat(client.link),
  );
  await act(async () => {
    session.setToken('token');
    void client.resetStore();
    await vi.advanceTimersByTimeAsync(3000);
  });
  expect(kinds()).toContain('autohost');
});

it('useChannelProfileHomeData: a stream that is over in one response and live in the next is read once for each', async () => {
  const { client, world } = createServiceGraphQLClient();
  const ask = vi.fn();
  client.setLink(
    new ApolloLink((operation, forward) => {
      if (operation.operationName === 'ChannelProfileHome') ask();
      return forward(operation);
    }).concat(client.link),
  );
  const live = { ...world.userByLogin('orla'), stream: {} } as ChannelProfileUser;
  const { result, rerender } = renderHook(({ profile }) => useChannelProfileHomeData(profile, true), {
    initialProps: { profile: live },
    wrapper: ({ children }) => <TestProviders graphql={client}>{children}</TestProviders>,
  });
  await waitFor(() => expect(result.current.status).toBe('ready'));
  for (const profile of [{ ...live, stream: null }, live, { ...live, stream: null }]) {
    rerender({ profile });
    // Lets the request start, if there is one, and its response arrive.
    await act(() => new Promise((resolve) => setTimeout(resolve)));
  }
  expect(ask).toHaveBeenCalledTimes(2);
});
