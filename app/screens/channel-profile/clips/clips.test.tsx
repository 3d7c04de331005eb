/*
 * Checks the criteria built for the clips query, and how the clips hook joins pages, refreshes and
 * changes of filter. The test client answers requests from a queue, so the order of the queued
 * responses is part of each scenario. Clip ids are single letters joined into one string, so one
 * comparison covers content, order and duplicates.
 */
import { act, waitFor } from '@testing-library/react';
import { useState } from 'react';
import { expect, it } from 'vitest';
import { createTestGraphQLClient, renderHookWithProviders } from '#test/kit';
import { type ClipsFilters, channelProfileClipsCriteria } from './query';
import { useProfileClips } from './use-profile-clips';

const FILTERS: ClipsFilters = { period: 'ALL_TIME', featuredOnly: false, view: 'channel' };
/**
 * A null is a field without a value, whereas the client's cache would count an absent one as
 * missing data.
 */
const BLANK = {
  slug: null,
  title: null,
  viewCount: null,
  isFeatured: null,
  thumbnailURL: null,
  broadcaster: null,
  game: null,
  assets: null,
};
/**
 * Also the answer to any request made after the queue has run out.
 */
const FAILURE = { errors: [{ message: 'service error' }] };

/**
 * A null id makes an edge without a node, like an entry that the service failed to load. There is
 * always a next page, so a test can ask for more.
 */
function page(...ids: (string | null)[]) {
  const edges = ids.map((id) => ({
    cursor: id ?? 'broken',
    node: id && { __typename: 'Clip', id, ...BLANK },
  }));
  const clips = { __typename: 'ClipConnection', edges, pageInfo: { hasNextPage: true } };
  return { user: { __typename: 'User', id: '900', clips } };
}

/** Renders the hook with the clips "a" and "b" loaded; later requests take `responses` in turn. */
async function renderClips(...responses: (Record<string, unknown> | Promise<Record<string, unknown>>)[]) {
  // The resolver below takes from this same array, so the first page has to go in front of the
  // caller's responses.
  responses.unshift(page('a', 'b'));
  const { client } = createTestGraphQLClient({ ChannelProfileClips: () => responses.shift() ?? FAILURE });
  const { result } = renderHookWithProviders(
    () => {
      const [filters, setFilters] = useState(FILTERS);
      return { ...useProfileClips('900', filters), setFilters };
    },
    { graphql: client },
  );
  const expectIds = (ids: string) =>
    waitFor(() => expect(result.current.clips.map(({ id }) => id).join('')).toBe(ids));
  await expectIds('ab');
  return { result, expectIds };
}

// The last case sets featuredOnly on the created view and expects no isFeatured. The strict
// comparison would fail even on a key that is present but undefined.
it.each<[Partial<ClipsFilters>, object]>([
  [{}, { broadcasterID: '900', role: 'BROADCASTER', sort: 'VIEWS_DESC' }],
  [
    { featuredOnly: true },
    { broadcasterID: '900', role: 'BROADCASTER', sort: 'VIEWS_DESC', isFeatured: true },
  ],
  [
    { featuredOnly: true, view: 'created' },
    { curatorID: '900', role: 'CURATOR', sort: 'CREATED_AT_DESC' },
  ],
])('channelProfileClipsCriteria for %j', (filters, criteria) => {
  expect(channelProfileClipsCriteria({ channelID: '900', ...FILTERS, ...filters })).toStrictEqual({
    ...criteria,
    period: 'ALL_TIME',
  });
});

it('useProfileClips keeps its clips when a page or a refresh fails, and merges what remains of a broken page', async () => {
  const errors = [{ message: 'timeout', path: ['user', 'clips', 'edges', 0, 'node'] }];
  // In order: an answer without a user, which makes the page request reject; a page that lost its
  // first node, of which "c" is joined to "ab"; and a refresh that fails and leaves "abc".
  const { result, expectIds } = await renderClips({ user: null }, { data: page(null, 'c'), errors }, FAILURE);
  await act(() => expect(result.current.fetchNextPage?.()).rejects.toThrow());
  await expectIds('ab');
  await act(async () => void (await result.current.fetchNextPage?.()));
  await expectIds('abc');
  await act(async () => result.current.onRefresh());
  await expectIds('abc');
});

it('useProfileClips never joins a late page to the list of another filter', async () => {
  // The promise runs its callback at once, so respond already holds the resolver when the hook
  // first renders.
  let respond = (_response: Record<string, unknown>) => {};
  const late = new Promise<Record<string, unknown>>((resolve) => {
    respond = resolve;
  });
  // The request for the next page takes the late answer, and the new filter's first page takes the
  // other.
  const { result, expectIds } = await renderClips(late, page('x', 'b'));
  let request: Promise<unknown> | undefined;
  await act(async () => {
    request = result.current.fetchNextPage?.();
  });
  act(() => result.current.setFilters({ ...FILTERS, period: 'LAST_DAY' }));
  await expectIds('xb');
  // The old filter's page arrives only once the new list is on screen. Were it joined, the list
  // would read "xbc".
  respond(page('c'));
  await act(async () => void (await request));
  // The client tells its queries of a change in a task of its own.
  await act(() => new Promise((resolve) => setTimeout(resolve)));
  await expectIds('xb');
});

it.each(['created', 'reacted'] as const)(
  'useProfileClips reads the first page again when the viewer returns to their clips: %s',
  async (view) => {
    // The first two pages give "abx". On return, the first page reads "c", "a": the new clip goes
    // in front, "a" isn't repeated, and the older "b" and "x" stay behind them.
    const pages = [page('a', 'b'), page('x'), page('c', 'a')];
    const { client } = createTestGraphQLClient({
      ChannelProfileClips() {
        const answer = pages.shift();
        // Reactions are answered under a root field of their own and not under the user.
        return answer && view === 'reacted' ? { clipsIReactedTo: answer.user.clips } : (answer ?? FAILURE);
      },
    });
    const { result } = renderHookWithProviders(
      () => {
        const [isFocused, setFocused] = useState(true);
        return { ...useProfileClips('900', { ...FILTERS, view }, { isOwn: true, isFocused }), setFocused };
      },
      { graphql: client },
    );
    const expectIds = (ids: string) =>
      waitFor(() => expect(result.current.clips.map(({ id }) => id).join('')).toBe(ids));
    await expectIds('ab');
    await act(() => result.current.fetchNextPage?.());
    await expectIds('abx');
    // Two separate acts, since a single one would batch both updates and the hook would never
    // render without focus.
    act(() => result.current.setFocused(false));
    act(() => result.current.setFocused(true));
    await expectIds('cabx');
  },
);
