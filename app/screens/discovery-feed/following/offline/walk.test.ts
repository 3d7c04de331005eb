/*
 * Runs the page walk against a test GraphQL client and checks which channels end up listed, how
 * many requests were made and whether the load counts as successful. `renderWalk` mounts the hook
 * with its state and answers each request by page number, with pages built by `pageOf`.
 */
import { act, waitFor } from '@testing-library/react';
import { expect, it } from 'vitest';
import { noop } from '#app/platform';
import { createTestGraphQLClient, renderHookWithProviders, userOf } from '#test/kit';
import { useOfflineFollowsPages, useOfflineFollowsWalkState } from './walk';

const edgeOf = (id: string) => ({
  __typename: 'FollowEdge',
  cursor: id,
  node: {
    __typename: 'User',
    ...userOf(id),
    id,
    lastBroadcast: null,
    profileImageURL: null,
    stream: null,
    roles: null,
  },
});

/**
 * A null `endCursor` makes this the last page, since `hasNextPage` is derived from it.
 */
function pageOf(ids: string[], endCursor: string | null) {
  const pageInfo = { __typename: 'PageInfo', hasNextPage: endCursor !== null, endCursor };
  const follows = { __typename: 'FollowConnection', pageInfo, edges: ids.map(edgeOf) };
  return {
    user: { __typename: 'User', id: 'me', follows },
    currentUser: { __typename: 'User', id: 'me', followedVideos: null },
  };
}

type Page = ReturnType<typeof pageOf>;

/**
 * Cursors in these tests are page numbers as strings, so `Number(after)` gives the page's index;
 * the null of the first request becomes 0.
 */
function renderWalk(respond: (page: number) => Page | Promise<Page>) {
  const { client, asked } = createTestGraphQLClient({
    MwebFollowedOfflineChannelsQuery: ({ after }: { after: string | null }) => respond(Number(after)),
  });
  const { result } = renderHookWithProviders(
    () => {
      const state = useOfflineFollowsWalkState();
      return { ...useOfflineFollowsPages(true, state), succeeded: state.succeeded };
    },
    { graphql: client },
  );
  const ids = () => result.current.data?.user?.follows?.edges?.map((edge) => edge?.node?.id).join('');
  return { result, asked, ids };
}

// After the title, each case gives the responder, the ids expected in order, the number of
// requests and whether the load succeeded. In the second case, 'c' and 'a' arriving after 'a' and
// 'b' add only 'c'. In the third, the failed request still counts as one of the two.
it.each([
  ['stops at ten pages', (page: number) => pageOf([`${page}`], `${page + 1}`), '0123456789', 10, true],
  [
    'keeps a repeated channel at its first place',
    (page: number) => (page ? pageOf(['c', 'a'], null) : pageOf(['a', 'b'], '1')),
    'abc',
    2,
    true,
  ],
  [
    'keeps the pages before a failed one',
    (page: number) => (page ? Promise.reject(new Error('offline')) : pageOf(['a'], '1')),
    'a',
    2,
    false,
  ],
])('useOfflineFollowsPages %s', async (_title, respond, listed, requests, succeeded) => {
  const { result, asked, ids } = renderWalk(respond);
  // Turns true after a failed page as well, so all cases can wait for it.
  await waitFor(() => expect(result.current.allFollowsLoaded).toBe(true));
  expect([ids(), asked.length, result.current.succeeded.current]).toEqual([listed, requests, succeeded]);
});

it('useOfflineFollowsPages ignores a late page of a walk that a refresh has replaced', async () => {
  let deliver: (page: Page) => void = noop;
  const late = new Promise<Page>((resolve) => {
    deliver = resolve;
  });
  let firstPage = pageOf(['a'], '1');
  const { result, asked, ids } = renderWalk((page) => (page ? late : firstPage));
  await waitFor(() => expect(asked).toHaveLength(2));
  // From here on a request without a cursor gets 'b' and no further page, while the first walk
  // still waits for its second page.
  firstPage = pageOf(['b'], null);
  await act(async () => result.current.refresh?.());
  await act(async () => deliver(pageOf(['c'], '2')));
  // The three requests are the first page, the delayed second one and the refetch. The refresh has
  // started a new generation, so the late 'c' is dropped and its cursor '2' is not followed.
  expect([ids(), asked.length]).toEqual(['b', 3]);
});
