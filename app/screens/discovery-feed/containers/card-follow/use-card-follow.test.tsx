/*
 * Checks that a follow made on a card shows in the hook's own result, while the player's tracking
 * store changes only if it is on the same channel.
 */
import { act, renderHook } from '@testing-library/react';
import { expect, it } from 'vitest';
import { createVideoPlayerTrackingStore, PlayerTrackingStoreProvider } from '#app/player';
import { CHANNEL, OTHER_CHANNEL } from '#test/kit';
import { createFollowMemory, type FeedServices, FeedServicesProvider } from '../../context';
import { streamEdge } from '../../testing/edges';
import { type CardChannel, useCardFollow } from './use-card-follow';

it.each([
  ['the channel that plays', true, CHANNEL],
  ['another channel', false, OTHER_CHANNEL],
])('useCardFollow tells the player’s analytics of a follow of %s: %s', (_, isFollowing, channel) => {
  const store = createVideoPlayerTrackingStore();
  // The store is on `CHANNEL` in both cases, so a follow of `OTHER_CHANNEL` must leave its
  // `isFollowing` false.
  store.set({ channelID: CHANNEL.id, isFollowing: false });
  // Follow memory is enough here: rendering and `onFollowState` never touch the reporter or the
  // tracking.
  const services = { follows: createFollowMemory() } as unknown as FeedServices;
  const edge = streamEdge(1);
  const { result } = renderHook(
    () => useCardFollow({ edge, node: edge.node as never, channel: channel as CardChannel }),
    {
      wrapper: ({ children }) => (
        <PlayerTrackingStoreProvider store={store}>
          <FeedServicesProvider value={services}>{children}</FeedServicesProvider>
        </PlayerTrackingStoreProvider>
      ),
    },
  );
  act(() => result.current.onFollowState?.(true));
  expect([result.current.isFollowing, store.get().isFollowing]).toEqual([true, isFollowing]);
});
