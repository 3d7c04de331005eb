/*
 * Checks that `CardPreloads` follows the active card and respects the shown tab. The test renders
 * it beside a small component that hands out the active-card store, then moves the active index
 * and flips `isActive`, watching the mocked preloader.
 */
import { act, render } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { cancelPreload, preloadSource } from '#app/player';
import { TestProviders } from '#test/kit';
import { ActiveCardProvider, type ActiveCardStore, useActiveCardStoreApi } from '../focus';
import type { FeedEdge } from '../model';
import { CardPreloads } from './card-preloads';

vi.mock('../../../player/host/preloader');

/**
 * The expiry is in seconds, ten minutes ahead, so the token is still valid while the test runs.
 */
const value = JSON.stringify({ expires: Date.now() / 1000 + 600 });
const rows = ['first', 'second', 'third'].map((login) => {
  const content = { broadcaster: { login }, playbackAccessToken: { value, signature: 'sig' } };
  return { id: login, node: { __typename: 'FeedStream', content } } as FeedEdge;
});

it('CardPreloads preloads the card after the active one, and only while its tab is shown', async () => {
  let activeCard: ActiveCardStore | undefined;
  function Feed() {
    activeCard = useActiveCardStoreApi();
    return null;
  }
  const tab = (isActive: boolean) => (
    <ActiveCardProvider>
      <Feed />
      <CardPreloads rows={rows} isActive={isActive} />
    </ActiveCardProvider>
  );
  const { rerender } = render(tab(false), { wrapper: TestProviders });
  expect(preloadSource).not.toHaveBeenCalled();

  rerender(tab(true));
  // Polls, because a change of active card reaches the preload only after a delay. The login is
  // recognised by its place in the source's URL.
  const expectPreloaded = (login: string) =>
    vi.waitFor(() => expect(preloadSource).toHaveBeenLastCalledWith(expect.stringContaining(`/${login}.`)));
  await expectPreloaded('second');
  // Index 1 is the second row, so the next to preload is index 2, the third.
  act(() => activeCard?.getState().setActiveIndex(1));
  await expectPreloaded('third');
  // Forgets cancellations from the earlier moves, so that the count below covers only the hiding
  // of the tab.
  vi.mocked(cancelPreload).mockClear();
  rerender(tab(false));
  expect(cancelPreload).toHaveBeenCalledOnce();
});
