/*
 * Checks the hook against a fake client whose first page comes from a variable the test replaces,
 * and whose further pages wait for a promise it controls. The first half reads all pages through
 * `readAll`. The second half refreshes while the further pages are held back, so that the list
 * between the two answers can be observed.
 */
import { act, waitFor } from '@testing-library/react';
import { expect, it } from 'vitest';
import { createTestGraphQLClient, renderHookWithProviders } from '#test/kit';
import type { FeedRecommendationsContext } from '../../model';
import { useFollowingLiveChannels } from './sections-query';
import { useListedLiveChannels } from './use-listed-live-channels';

const CONTEXT = {} as FeedRecommendationsContext;

/** An answer with one page of channels, each named by a letter. */
const answer = (ids: string, hasNextPage: boolean) => ({
  user: {
    __typename: 'User',
    id: 'me',
    followedLiveUsers: {
      __typename: 'UserConnection',
      edges: [...ids].map((id) => ({
        __typename: 'UserEdge',
        cursor: id,
        node: { __typename: 'User', id, stream: null },
      })),
      pageInfo: { __typename: 'PageInfo', hasNextPage },
    },
    viewedVideos: null,
    followedGames: null,
  },
});

it('useListedLiveChannels reads the further pages on demand, and keeps them through a refresh', async () => {
  let firstPage = answer('ab', true);
  // Already resolved, so the further pages of the first half come at once.
  let held = Promise.resolve();
  const { client, asked } = createTestGraphQLClient({
    MwebFollowingTabSections: () => firstPage,
    MwebFollowingFurtherLiveChannels: async ({ after }: { after: string }) => {
      await held;
      // "a" has lost viewers since the first page, and so is on a later one, too.
      return after === 'd' ? answer('eaf', false) : answer('cd', true);
    },
  });
  const { result } = renderHookWithProviders(
    () => {
      const sections = useFollowingLiveChannels(true, CONTEXT, 'RELEVANCE');
      return { refetch: sections.refetch, ...useListedLiveChannels(sections, CONTEXT, 'RELEVANCE') };
    },
    { graphql: client },
  );
  const ids = () => result.current.listed.map(({ id }) => id).join('');
  await waitFor(() => expect(ids()).toBe('ab'));
  // "ab" has a next page, yet nothing asks for it before `readAll` is called.
  expect(asked).toHaveLength(1);
  act(() => result.current.readAll?.());
  // The cursor "b" brings "cd", then "d" brings "eaf". The second "a" isn't listed again.
  await waitFor(() => expect(ids()).toBe('abcdef'));
  expect(result.current.readAll).toBeUndefined();

  // "b" has ended, and "x" has gone live.
  firstPage = answer('xa', true);
  let deliver = () => {};
  held = new Promise((resolve) => {
    deliver = resolve;
  });
  await act(() => result.current.refetch());
  // The new page "xa" comes first, followed by the former channels it lacks: "bcdef". "b" stays,
  // since the pages that could drop it are still held.
  expect(ids()).toBe('xabcdef');
  deliver();
  await waitFor(() => expect(ids()).toBe('xacdef'));
});
