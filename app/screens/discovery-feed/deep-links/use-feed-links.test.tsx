import { act, render } from '@testing-library/react';
import { expect, it } from 'vitest';
import { noop } from '#app/platform';
import { feedMuted } from '#app/settings';
import { getStorageValue, setStorageValue } from '#app/storage';
import { TestProviders } from '#test/kit';
import { ActiveCardProvider } from '../focus';
import { FeedStoreProvider } from '../store';
import { clipEdge } from '../testing/edges';
import { answerOf, createTestDeps } from '../testing/store';
import { useFeedLinks } from './use-feed-links';

const params = { clipSlug: 'clip-1' };
const deps = createTestDeps({ query: async () => answerOf([]), fetchLinkedClip: async () => clipEdge(1) });

function Links({ isReturn }: { isReturn: boolean }) {
  useFeedLinks({
    params,
    isReturn,
    isDeferred: false,
    onTabRequested: noop,
    onHostEntry: noop,
    collapseStoriesShelf: noop,
    scrollClipsToTop: noop,
  });
  return null;
}

const feedOf = (viewer: string, isReturn: boolean) => (
  <TestProviders>
    <FeedStoreProvider key={viewer} viewerKey={viewer} deps={deps}>
      <ActiveCardProvider>
        <Links isReturn={isReturn} />
      </ActiveCardProvider>
    </FeedStoreProvider>
  </TestProviders>
);

it('useFeedLinks gives a linked clip sound once, and leaves a later mute alone when the viewer signs in', async () => {
  setStorageValue(feedMuted, true);
  const { rerender } = render(feedOf('anon', false));
  await act(async () => {});
  expect(getStorageValue(feedMuted)).toBe(false);
  setStorageValue(feedMuted, true);
  rerender(feedOf('1', true));
  await act(async () => {});
  expect(getStorageValue(feedMuted)).toBe(true);
});
