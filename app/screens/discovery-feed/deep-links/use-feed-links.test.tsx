/*
 * Covers how links reach the feed: the sound a linked clip gets, the retries when reading the
 * clip, and the delivery of the host's opening link. The first test mounts the hook in real
 * providers over a fake store, the second drives the store's clip lookup through a fake GraphQL
 * client, and the third remounts the host link hook alone. Empty async act calls let pending
 * promises settle before the next check.
 */
import { act, render, renderHook } from '@testing-library/react';
import { useRef } from 'react';
import { expect, it, vi } from 'vitest';
import { noop } from '#app/platform';
import { feedMuted } from '#app/settings';
import { getStorageValue, setStorageValue } from '#app/storage';
import { createTestGraphQLClient, installFakeHost, renderHookWithProviders, TestProviders } from '#test/kit';
import { ActiveCardProvider } from '../focus';
import { FeedStoreProvider, useFeedStoreDeps } from '../store';
import { clipEdge } from '../testing/edges';
import { answerOf, createTestDeps } from '../testing/store';
import { useFeedDeepLink } from './use-feed-deep-link';
import { useFeedLinks } from './use-feed-links';

const params = { clipSlug: 'clip-1' };
const deps = createTestDeps({ query: async () => answerOf([]), fetchLinkedClip: async () => clipEdge(1) });

/**
 * Mounts the hook with callbacks that do nothing, since the test looks only at the stored mute
 * setting.
 */
function Links({ isReturn }: { isReturn: boolean }) {
  useFeedLinks({
    params,
    isReturn,
    isDeferred: false,
    openingLink: useRef(undefined),
    onTabRequested: noop,
    onHostEntry: noop,
    collapseStoriesShelf: noop,
    scrollClipsToTop: noop,
  });
  return null;
}

/**
 * The viewer is the provider's key, so a change of viewer remounts everything below it, and the
 * hook starts with fresh refs.
 */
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
  // The remounted hook no longer knows that it has unmuted for this clip. Only isReturn keeps it
  // from doing so again.
  rerender(feedOf('1', true));
  await act(async () => {});
  expect(getStorageValue(feedMuted)).toBe(true);
});

it('a linked clip is read again after a failure, and not after the service has said that it is gone', async () => {
  const clip = { __typename: 'Clip', id: '1', slug: 'clip-1' };
  const failedField = { data: { clip: null }, errors: [{ message: 'timeout', path: ['clip'] }] };
  // Used up in order, one per request. The first open takes the thrown error and then the clip,
  // the second takes the field error and then the clip, and the third takes the plain null, which
  // is final: 2 + 2 + 1 = 5 requests.
  const answers = [new Error('offline'), { clip }, failedField, { clip }, { clip: null }];
  const { client, asked } = createTestGraphQLClient({
    async DeepLinkedClip() {
      const answer = answers.shift();
      if (answer instanceof Error) throw answer;
      return answer as Record<string, unknown>;
    },
  });
  const { result } = renderHookWithProviders(() => useFeedStoreDeps({} as never), { graphql: client });
  const open = (slug: string) => result.current.fetchLinkedClip?.(slug);
  expect(await open('clip-1')).toMatchObject({ id: 'deeplink:1' });
  expect(await open('clip-1')).toMatchObject({ id: 'deeplink:1' });
  expect(await open('clip-2')).toBeNull();
  expect(asked).toHaveLength(5);
});

it('useFeedDeepLink follows the link that opened a screen once, although each viewer has a feed of their own', async () => {
  let link = { tab: 'clips', clipSlug: 'clip-2' };
  installFakeHost({ VexoraRNHostNavigation: { getPendingFeedDeepLink: async () => link } });
  const onLink = vi.fn();
  async function openScreen() {
    // Stands for one screen: the feeds opened below share this ref, and with it the host's
    // promise.
    const openingLink = { current: undefined };
    const open = () => renderHook(() => useFeedDeepLink(openingLink, onLink));
    // This feed closes before the host has answered.
    open().unmount();
    // The first viewer's feed receives the link and replaces the stored promise with one for
    // undefined. The second finds that promise, so it neither asks the host again nor calls
    // onLink.
    for (let viewer = 0; viewer < 2; viewer++) {
      const { unmount } = open();
      await act(async () => {});
      unmount();
    }
  }
  await openScreen();
  // The host has closed the feed since, and opens it for another link in the same run.
  link = { tab: 'clips', clipSlug: 'clip-3' };
  await openScreen();
  // The array must match in length too, so a repeated delivery would fail here.
  expect(onLink.mock.calls).toMatchObject([[{ clipSlug: 'clip-2' }], [{ clipSlug: 'clip-3' }]]);
});
