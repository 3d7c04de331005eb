/*
 * Checks with fake timers how `rereadOldAnswers` repeats a mounted query: the old data stays while
 * requests fail, a later success replaces it, and the repeats come to an end.
 */
import { gql } from '@apollo/client';
import { useQuery } from '@apollo/client/react';
import { act, renderHook } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { clock } from '#app/platform';
import { createTestGraphQLClient, TestProviders } from '#test/kit';
import { rereadOldAnswers } from '.';

/**
 * Runs inside `act`, so that React has applied the updates caused by the timers before the next
 * check.
 */
const pass = (seconds: number) => act(() => vi.advanceTimersByTimeAsync(seconds * 1000));

it('rereadOldAnswers leaves the old answer in place while its requests fail, and repeats them for a while', async () => {
  vi.useFakeTimers();
  const answer = vi.fn((): Record<string, unknown> => ({ emotes: 1 }));
  const { client } = createTestGraphQLClient({ Emotes: answer });
  const { result, unmount } = renderHook(
    () =>
      useQuery(gql`query Emotes($channelID: ID) { emotes(id: $channelID) }`, {
        variables: { channelID: '900' },
        errorPolicy: 'all',
      }),
    { wrapper: ({ children }) => <TestProviders graphql={client}>{children}</TestProviders> },
  );
  await pass(1);
  const fail = () => answer.mockReturnValue({ errors: [{ message: 'service error' }] });
  fail();
  // The current time is the limit, so the answer received a moment ago already counts as old. This
  // gives the second call, which fails.
  rereadOldAnswers(client, ['900'], clock().now());
  await pass(1);
  expect(answer).toHaveBeenCalledTimes(2);
  expect(result.current.data).toEqual({ emotes: 1 });

  answer.mockReturnValue({ emotes: 2 });
  // No new call of `rereadOldAnswers` is made; one of its own repeats picks up the new answer.
  await pass(10);
  expect(result.current.data).toEqual({ emotes: 2 });
  fail();
  answer.mockClear();
  rereadOldAnswers(client, ['900'], clock().now());
  await pass(3600);
  // A full hour of failures leads to ten requests in all, so the repeats are limited.
  expect(answer).toHaveBeenCalledTimes(10);
  rereadOldAnswers(client, ['900'], clock().now());
  await pass(1);
  unmount();
  await pass(3600);
  // One more request came before the unmount and none in the hour after it, so unmounting the
  // query ends its repeats.
  expect(answer).toHaveBeenCalledTimes(11);
});
