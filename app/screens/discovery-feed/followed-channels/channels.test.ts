import { act, renderHook } from '@testing-library/react';
import { createElement, type ReactNode } from 'react';
import { expect, it, vi } from 'vitest';
import { reportFollowCommitted } from '#app/follow';
import { createTestGraphQLClient, createTestPlatform, TestProviders, VIEWER } from '#test/kit';
import type { FeedRecommendationsContext } from '../model';
import { FeedStoreProvider } from '../store';
import { createTestDeps } from '../testing/store';
import {
  bigSixGridChannels,
  selectFollowedChannels,
  useFeedFollowedChannels,
  usePrefetchFeedFollowedChannelsRecs,
} from './channels';

/** A capital letter is a live channel, a small one an offline one, "-" a stream without a broadcaster. */
function sideNavOf(letters: string, id = 'provider-side-nav-followed-channels-1') {
  const edges = [...letters].map((login) => {
    const user = { __typename: 'User', id: login, login };
    const isOffline = /[a-z]/.test(login);
    return { node: isOffline ? user : { __typename: 'Stream', broadcaster: login === '-' ? null : user } };
  });
  return { sections: { edges: [{ node: { id, content: { edges } } }] } } as never;
}

const loginsOf = (channels: readonly { login: string }[]) => channels.map(({ login }) => login).join('');

it.each([
  ['aAbBcCdDe', 'ABCDab', 'ABCD'],
  ['ABCDEFGH', 'ABCDEF', 'ABCDEF'],
  ['A-BCDEf', 'ABCDEf', 'ABCD'],
  ['aA', 'Aa', ''],
])('selectFollowedChannels of %s is %s, and bigSixGridChannels gives %s', (letters, row, grid) => {
  const channels = selectFollowedChannels(sideNavOf(letters));
  expect([loginsOf(channels), loginsOf(bigSixGridChannels(channels))]).toEqual([row, grid]);
});

it('selectFollowedChannels ignores other sections, and people whom the viewer has blocked', () => {
  expect(loginsOf(selectFollowedChannels(sideNavOf('ABa'), new Set(['A'])))).toBe('Ba');
  expect(selectFollowedChannels(sideNavOf('AB', 'recommended'))).toEqual([]);
});

it('usePrefetchFeedFollowedChannelsRecs reads again after a filter, for a new feed, and when a follow changes', async () => {
  vi.useFakeTimers();
  const { platform } = createTestPlatform({ session: { userId: VIEWER.id } });
  const { client, asked } = createTestGraphQLClient({
    MwebFeedFollowedChannelsRecs: () =>
      new Promise((resolve) => setTimeout(() => resolve({ sideNav: null }), 50)),
  });
  const context = {} as FeedRecommendationsContext;
  const deps = createTestDeps();
  const { rerender } = renderHook(
    ({ isFiltered, generation }) => {
      useFeedFollowedChannels(!isFiltered, context);
      usePrefetchFeedFollowedChannelsRecs(!isFiltered, context, generation);
    },
    {
      initialProps: { isFiltered: false, generation: 0 },
      wrapper: ({ children }: { children: ReactNode }) =>
        createElement(
          TestProviders,
          { platform, graphql: client },
          createElement(FeedStoreProvider, { viewerKey: VIEWER.id, deps }, children),
        ),
    },
  );
  const requestsAfter = async (change: () => void) => {
    act(change);
    await act(() => vi.advanceTimersByTimeAsync(100));
    return asked.length;
  };
  expect(await requestsAfter(() => {})).toBe(1);
  expect(await requestsAfter(() => rerender({ isFiltered: true, generation: 0 }))).toBe(1);
  expect(await requestsAfter(() => rerender({ isFiltered: false, generation: 0 }))).toBe(2);
  expect(await requestsAfter(() => rerender({ isFiltered: false, generation: 1 }))).toBe(3);
  expect(await requestsAfter(() => reportFollowCommitted(VIEWER.id, 'kestrel'))).toBe(4);
});
