import type { ApolloClient } from '@apollo/client';
import { act, waitFor } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { CURRENT_USER_QUERY, useCurrentUser } from '#app/graphql/viewer';
import { setViewerIdentity } from '#app/platform';
import {
  CHANNEL,
  createTestGraphQLClient,
  installFakeHost,
  renderHookWithProviders,
  renderWithProviders,
  VIEWER,
} from '#test/kit';
import { LiveTheatreContexts } from '../state';
import { sampleTheatre } from '../state/testing/sample-theatre';
import { useAdFreeRecheck } from './use-ad-free-recheck';

const money = { zibsBalance: 0, hasNimbo: false, hasAurix: false, nimboStatus: null };
const NON_MEMBER = { ...VIEWER, ...money, profileImageURL: null, roles: null };

const buyNimbo = ({ cache }: ApolloClient) =>
  act(async () => {
    cache.updateQuery(
      { query: CURRENT_USER_QUERY },
      (data) => data?.currentUser && { currentUser: { ...data.currentUser, hasNimbo: true } },
    );
  });

function playAds() {
  let state: object = { playing: false };
  const host = installFakeHost({ VexoraAdState: { getState: () => state } });
  const ad = { adSessionId: 'pod', adPosition: 1, rollType: 'MIDROLL' };
  return (ms = 0) => {
    for (const next of [{ playing: true, ad }, { playing: false }]) {
      act(() => {
        state = next;
        host.emit({ module: 'VexoraAdState', name: 'AdStateChanged' }, { state });
      });
      if (ms > 0) act(() => void vi.advanceTimersByTime(ms));
    }
  };
}

function Recheck(): null {
  useAdFreeRecheck();
  return null;
}

it.each([
  ['a subscription', true],
  ['a subscription, and comes back to the channel', true],
  ['Nimbo', true],
  ['Nimbo, in the feed', true],
  ['nothing', false],
])(
  'useAdFreeRecheck: ads load the stream again, at most twice, after a viewer has paid for %s: %s',
  async (bought, isLoadedAgain) => {
    const playAd = playAds();
    const { client } = createTestGraphQLClient({ CurrentUser: { currentUser: NON_MEMBER } });
    const feed = renderHookWithProviders(() => useCurrentUser(true), { graphql: client });
    await waitFor(() => expect(feed.result.current).not.toBeNull());
    if (bought === 'Nimbo, in the feed') await buyNimbo(client);

    const times = isLoadedAgain ? 1 : 0;
    const playback = { refreshToken: vi.fn(), restart: vi.fn() };
    const theatre = (subscriptionBenefit: object | null) => {
      const channel = { ...CHANNEL, self: { subscriptionBenefit } } as never;
      const viewer = { id: VIEWER.id, isLoggedIn: true };
      return (
        <LiveTheatreContexts theatre={sampleTheatre({ channel: { channel }, viewer, playback })}>
          <Recheck />
        </LiveTheatreContexts>
      );
    };
    const { rerender, unmount } = renderWithProviders(theatre(null), { graphql: client });
    if (bought !== 'Nimbo, in the feed') playAd();
    expect(playback.restart).not.toHaveBeenCalled();
    if (bought === 'a subscription') rerender(theatre({ id: '8' }));
    if (bought === 'a subscription, and comes back to the channel') {
      unmount();
      renderWithProviders(theatre({ id: '8' }), { graphql: client });
    }
    if (bought === 'Nimbo') await buyNimbo(client);
    await waitFor(() => expect(playback.refreshToken).toHaveBeenCalledTimes(times));
    playAd();
    playAd();
    expect(playback.restart).toHaveBeenCalledTimes(times);
    // The new token can still be from before the purchase.
    vi.useFakeTimers();
    for (let count = 0; count < 3; count++) playAd(10_000);
    vi.useRealTimers();
    expect(playback.restart).toHaveBeenCalledTimes(2 * times);
  },
);

it.each([
  ['a guest', null],
  ['another account', 'former'],
])(
  'useAdFreeRecheck: an ad loads the stream again for a member who logs in while it plays for %s',
  async (_, former) => {
    const playAd = playAds();
    const { client } = createTestGraphQLClient({
      CurrentUser: { currentUser: { ...NON_MEMBER, hasNimbo: true } },
    });
    const playback = { refreshToken: vi.fn(), restart: vi.fn() };
    const theatre = (id: string | null) => {
      const viewer = { id, isLoggedIn: id !== null };
      return (
        <LiveTheatreContexts theatre={sampleTheatre({ viewer, playback })}>
          <Recheck />
        </LiveTheatreContexts>
      );
    };
    if (former) setViewerIdentity({ userId: former });
    const { rerender } = renderWithProviders(theatre(former), { graphql: client });
    act(() => setViewerIdentity({}));
    rerender(theatre(null));
    playAd();
    expect(playback.restart).not.toHaveBeenCalled();
    rerender(theatre(VIEWER.id));
    await waitFor(() => expect(playback.refreshToken).toHaveBeenCalledOnce());
    playAd();
    expect(playback.restart).toHaveBeenCalledOnce();
  },
);
