import { gql } from '@apollo/client';
import { useQuery } from '@apollo/client/react';
import { act, renderHook } from '@testing-library/react';
import { beforeEach, expect, it, vi } from 'vitest';
import { CHANNEL, createTestGraphQLClient, TestProviders, testChannel } from '#test/kit';
import { ChannelProvider } from './channel-context';
import { useRereadOnVisit } from './reread-on-visit';

beforeEach(() => void vi.useFakeTimers());

it('useRereadOnVisit reads again what a visit finds in the cache, and nothing that it has asked for itself', async () => {
  const { login } = CHANNEL;
  let title = 'first';
  const { client, asked } = createTestGraphQLClient({
    Title: () => ({ title }),
    Other: () => ({ other: 1 }),
  });
  const visit = async () => {
    const { result, unmount } = renderHook(
      () => {
        useRereadOnVisit();
        useQuery(gql`query Other { other }`);
        return useQuery(gql`query Title($login: String) { title(login: $login) }`, { variables: { login } });
      },
      {
        wrapper: ({ children }) => (
          <TestProviders graphql={client}>
            <ChannelProvider value={testChannel()}>{children}</ChannelProvider>
          </TestProviders>
        ),
      },
    );
    await act(() => vi.advanceTimersByTimeAsync(3000));
    unmount();
    return [result.current.data, asked.splice(0).map(({ operationName }) => operationName)];
  };
  expect(await visit()).toEqual([{ title }, ['Other', 'Title']]);
  title = 'second';
  expect(await visit()).toEqual([{ title }, ['Title']]);
});
