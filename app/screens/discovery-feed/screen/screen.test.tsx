import { act, renderHook, waitFor } from '@testing-library/react';
import { useState } from 'react';
import { expect, it, vi } from 'vitest';
import { noop, setViewerIsStaff } from '#app/platform';
import { createTestGraphQLClient, createTestPlatform, TestProviders } from '#test/kit';
import { renderScreen } from '../../../../test/kit/navigation';
import { resolveFeedRecommendationsContext } from '../model';
import { FeedStoreProvider, feedKey, useFeedStoreApi } from '../store';
import { clipEdge } from '../testing/edges';
import { answerOf, createTestDeps } from '../testing/store';
import { resolveVerticalFeedAvailability, useFeedAvailability } from '../tracking';
import { useFailedPageRepeats } from './use-failed-page-repeats';
import { useFeedChromeValue } from './use-feed-chrome';
import { useFeedEntry } from './use-feed-entry';
import { useTabSession } from './use-tab-session';
import { useViewerKey } from './use-viewer-key';

it('useViewerKey changes for another viewer, but not when the same viewer’s id arrives late', () => {
  const { result, rerender } = renderHook(useViewerKey, {
    initialProps: { isLoggedIn: false, userId: undefined as string | undefined },
  });
  // Rerenders the one mounted hook, so each key depends on the viewers before it.
  const keyOf = (isLoggedIn: boolean, userId?: string) => {
    rerender({ isLoggedIn, userId });
    return result.current;
  };
  const nobody = result.current;
  const unnamed = keyOf(true);
  expect(unnamed).not.toBe(nobody);
  expect(keyOf(true, '1')).toBe(unnamed);
  // By now the id '1' is known, so '2' is another viewer, whereas going from no id to '1' was the
  // same one.
  const other = keyOf(true, '2');
  expect([nobody, unnamed]).not.toContain(other);
  expect(keyOf(false)).toBe(nobody);
});

it('useFeedAvailability reports only changes', () => {
  const { platform, events } = createTestPlatform();
  const { rerender } = renderHook(
    ({ name, ...state }: { name: string | null; hasError: boolean; edgeCount: number }) =>
      useFeedAvailability(name as never, resolveVerticalFeedAvailability({ loading: false, ...state })),
    {
      initialProps: { name: 'feed_live' as string | null, hasError: false, edgeCount: 0 },
      wrapper: ({ children }) => <TestProviders platform={platform}>{children}</TestProviders>,
    },
  );
  // The first render, without edges, reported nothing. Going from 3 to 9 edges is no change
  // either, so these two rerenders add a single event.
  rerender({ name: 'feed_live', hasError: false, edgeCount: 3 });
  rerender({ name: 'feed_live', hasError: false, edgeCount: 9 });
  rerender({ name: 'feed_live', hasError: true, edgeCount: 9 });
  rerender({ name: 'feed_clips', hasError: false, edgeCount: 1 });
  // The last report for feed_live was already false, and the one for feed_clips in between doesn't
  // make it news: what was reported is remembered per name.
  rerender({ name: 'feed_live', hasError: true, edgeCount: 9 });
  rerender({ name: null, hasError: false, edgeCount: 9 });
  expect(
    events.map(({ properties }) => [properties?.name, properties?.isAvailable ?? properties?.is_available]),
  ).toEqual([
    ['feed_live', true],
    ['feed_live', false],
    ['feed_clips', true],
  ]);
});

it('useFeedChromeValue loads the chips once, although the country arrives after the start', async () => {
  const { client, asked } = createTestGraphQLClient();
  const context = resolveFeedRecommendationsContext({});
  let learnCountry = noop;
  function Chrome() {
    const [recsContext, setContext] = useState(context);
    // Makes a new context object, so an effect that depends on the object's identity would ask for
    // the chips again.
    learnCountry = () => setContext({ ...context, country: 'NL' });
    useFeedChromeValue({ tabKey: 'live', recsContext, mayLoad: true, changeTab: noop });
    return null;
  }
  const Feed = () => (
    <FeedStoreProvider deps={createTestDeps()} viewerKey="">
      <Chrome />
    </FeedStoreProvider>
  );
  renderScreen(Feed, { name: 'DiscoveryFeed' }, { graphql: client });
  await act(async () => learnCountry());
  expect(asked.filter(({ operationName }) => operationName === 'MwebSubfeedsQuery')).toHaveLength(1);
});

it('useFeedChromeValue gives staff their chips once their role is known, and keeps the others until then', async () => {
  const rendered: string[] = [];
  function Chrome() {
    // Kept in state so that rerenders pass the same context, and only the staff role changes.
    const recsContext = useState(() => resolveFeedRecommendationsContext({}))[0];
    const { chrome } = useFeedChromeValue({ tabKey: 'live', recsContext, mayLoad: true, changeTab: noop });
    rendered.push(chrome.subfeeds.live.chips.map(({ label }) => label).join());
    return null;
  }
  const Feed = () => (
    <FeedStoreProvider deps={createTestDeps()} viewerKey="">
      <Chrome />
    </FeedStoreProvider>
  );
  const chip = (name: string) => ({
    node: { __typename: 'Subfeed', id: name, name, feedLocation: 'LIVE', locationAttributes: null },
  });
  const graphql = {
    // Answers by the request's own input, so the Debug chip can show only if the hook asks again
    // after the role is known.
    MwebSubfeedsQuery: ({ input }: { input: { shouldShowDebugMenu: boolean } }) => ({
      subfeeds: { edges: ['All', ...(input.shouldShowDebugMenu ? ['Debug'] : [])].map(chip) },
    }),
  };
  renderScreen(Feed, { name: 'DiscoveryFeed' }, { graphql });
  await waitFor(() => expect(rendered.at(-1)).toBe('All'));
  act(() => setViewerIsStaff(true));
  await waitFor(() => expect(rendered.at(-1)).toBe('All,Debug'));
  expect([...new Set(rendered)]).toEqual(['', 'All', 'All,Debug']);
  // The set above drops repeats, so it would miss chips that went blank during the second load.
  // This checks that no empty render follows the first 'All'.
  expect(rendered.lastIndexOf('')).toBeLessThan(rendered.indexOf('All'));
});

it('useTabSession delays the retry of a failed page, but not the next page of a reloaded feed', async () => {
  const query = vi.fn(async () => answerOf([clipEdge(1)]));
  const deps = createTestDeps({ query });
  const { result } = renderHook(() => ({ ...useTabSession('clips'), store: useFeedStoreApi() }), {
    wrapper: ({ children }) => (
      <FeedStoreProvider deps={deps} viewerKey="">
        {children}
      </FeedStoreProvider>
    ),
  });
  const { store } = result.current;
  await act(async () => {
    store.getState().setSubfeed('clips');
    await store.getState().fetchInitial(feedKey('clips'));
  });
  // Fails just the next call, which is the second page; the refetch succeeds again.
  query.mockRejectedValueOnce(new Error('offline'));
  await act(() => result.current.fetchMore());
  await act(async () => result.current.onNearEnd());
  await act(async () => result.current.refetch());
  // The first page, the failed page and the refetch make three. An immediate retry by onNearEnd
  // would have made four.
  expect(query).toHaveBeenCalledTimes(3);
  await act(async () => result.current.onNearEnd());
  await vi.waitFor(() => expect(query).toHaveBeenCalledTimes(4));
});

it('useFailedPageRepeats loads a failed first page in the end, and shows no loading state meanwhile', async () => {
  vi.useFakeTimers();
  // The rejection replaces the resolving implementation at once, which leaves the mock only its
  // type.
  const query = vi.fn(async () => answerOf([clipEdge(1)])).mockRejectedValue(new Error('down'));
  const fetchSeatedEdge = vi.fn(async () => null);
  const deps = createTestDeps({ query, fetchSeatedEdge });
  const seen: string[] = [];
  const { result } = renderHook(
    () => {
      const { view } = useTabSession('live');
      const shown = view.loading ? 'loading' : view.hasError ? 'failed' : 'loaded';
      // Records a state only when it differs from the last, so a return to 'loading' between
      // repeats would show up as an extra entry.
      if (shown !== seen.at(-1)) seen.push(shown);
      useFailedPageRepeats(feedKey('live'), view.hasError);
      return useFeedStoreApi();
    },
    {
      wrapper: ({ children }) => (
        <FeedStoreProvider deps={deps} viewerKey="">
          {children}
        </FeedStoreProvider>
      ),
    },
  );
  await act(async () => {
    result.current.getState().setSubfeed('live');
    await result.current.getState().fetchInitial(feedKey('live'));
  });
  // The async variant also lets promises settle between timers, which a repeat needs before it can
  // schedule the next one.
  await act(() => vi.advanceTimersByTimeAsync(60_000));
  expect(query.mock.calls.length).toBeGreaterThan(3);
  // More than three queries have run by now, yet the seated edge was asked for once: failed
  // repeats don't ask again.
  expect(fetchSeatedEdge).toHaveBeenCalledTimes(1);
  query.mockResolvedValue(answerOf([clipEdge(1)]));
  await act(() => vi.advanceTimersByTimeAsync(60_000));
  expect(seen).toEqual(['loading', 'failed', 'loaded']);
  expect(fetchSeatedEdge).toHaveBeenCalledTimes(2);
});

// The first element of each row fills the %s in the title. In the first and last rows the current
// place has no clip, but only the one on the link's own tab gets the linked slug.
it.each([
  [
    'goes on to the linked clip if that was still loading',
    { tab: 'clips' },
    { tab: 'clips', clipSlug: 'linked' },
  ],
  [
    'stays at the clip that was watched',
    { tab: 'clips', clipSlug: 'other' },
    { tab: 'clips', clipSlug: 'other' },
  ],
  ['stays on another tab', { tab: 'live' }, { tab: 'live' }],
] as const)('useFeedEntry: the next viewer’s feed %s', (_, current, expected) => {
  const params = { tab: 'clips', clipSlug: 'linked' } as const;
  const { result, rerender } = renderHook((viewer) => useFeedEntry(params, viewer, viewer !== 'anon'), {
    initialProps: 'anon',
  });
  // Stands in for the mounted feed, which would tell where the viewer is. It must be set before
  // the rerender, as the new viewer's entry is made from it.
  result.current.place.read = () => current;
  rerender('ada');
  expect(result.current.entry).toEqual({ params: expected, isReturn: true });
});
