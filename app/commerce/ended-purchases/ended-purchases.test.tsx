/*
 * Runs `EndedPurchases` against a fake host and an in-memory service, and checks what the buyer
 * reads, what is reported and what membership the surfaces show. `playStore` holds the ended
 * purchases by buyer, and `openSurface` mounts one surface with a session and a world of its own
 * unless one is passed in. Tests with two surfaces share a world, so that both read the same
 * membership. The order of steps matters in most cases: purchases are handed out once, so a test
 * has to fix who is logged in and who is visible before the host is asked.
 */
import { act, cleanup, fireEvent, screen, waitFor, within } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { SnackbarProvider } from '#app/components';
import { HOST_EVENTS } from '#app/host';
import { createManualLifecycle, endUnnamedViewer, lifecycle, noop, Place } from '#app/platform';
import { createTestPlatform, installFakeHost, renderHookWithProviders, renderWithProviders } from '#test/kit';
import { setMember } from '../../../service/domains/nimbo/membership';
import { createWorld, requireUser } from '../../../service/world';
import { createServiceGraphQLClient } from '../../../test/kit/service';
import type { EndedPurchase, OfferDetails } from '../core';
import { useNimboInfo } from '../nimbo';
import { useNimboPurchase } from '../nimbo/checkout';
import { usePendingGift } from '../subscriptions/single-gift/pending-gifts';
import { EndedPurchases } from '.';

const BUYER = requireUser(createWorld(), 'me').id;
/**
 * `productType` is spread last, so `facts` can't override it. The defaults describe a booked
 * purchase; a refused one needs `isBooked: false`.
 */
const end = (productType: EndedPurchase['productType'], facts: Partial<EndedPurchase> = {}) =>
  ({ sessionID: 's', source: 'theatre', total: 649, isBooked: true, ...facts, productType }) as EndedPurchase;

/** A host that keeps what has ended by the buyer's id. */
function playStore(kept: Record<string, EndedPurchase[]>) {
  // `splice(0)` empties the buyer's array as it hands it over, so a second call gets nothing. The
  // array is the caller's own, and a test can push to it later for the next call to find.
  const takeEndedPurchases = vi.fn(async (buyerID: string) => kept[buyerID]?.splice(0) ?? []);
  const host = installFakeHost({ VexoraRNInAppPurchase: { takeEndedPurchases } });
  return { takeEndedPurchases, tellApp: () => act(async () => host.emit(HOST_EVENTS.purchaseEnded)) };
}

/**
 * Puts the membership on screen as text, so that a test can wait for the cache of each surface to
 * change.
 */
const Membership = () => (useNimboInfo().hasNimbo ? 'member' : 'no member');

function openSurface({ isInFront = true, userId = BUYER, world = createWorld() } = {}) {
  const { platform, events } = createTestPlatform({ session: { isLoggedIn: true, userId } });
  const { container, unmount } = renderWithProviders(
    <Place isInFront={isInFront}>
      <SnackbarProvider>
        <EndedPurchases />
        <Membership />
      </SnackbarProvider>
    </Place>,
    { platform, graphql: createServiceGraphQLClient({ world, viewer: 'me' }).client },
  );
  // Queries are bound to this surface's container, because `screen` would find the text of every
  // mounted surface.
  return { surface: within(container), events, unmount };
}

const CHANNEL = { channelID: '7', channelName: 'Pax' };

it.each([
  [end('recurringSub', CHANNEL), 'Subscribed to Pax', ['subscription_purchase_result_mobile']],
  [
    end('recurringSub', { ...CHANNEL, isBooked: false }),
    /couldn't complete your purchase/,
    ['subscription_purchase_result_mobile', 'mobile_commerce_session'],
  ],
  [end('communityGift', { ...CHANNEL, giftQuantity: 5 }), /gifted 5 subscriptions in Pax’s channel/, []],
  [end('singleGift', { ...CHANNEL, recipientName: 'Agnes' }), /subscription to Agnes$/, ['subscribe_button']],
  [end('zibs', { zibsAmount: 1050 }), 'Successfully purchased 1,050 Zibs', []],
])('EndedPurchases tells the buyer in a later run, and reports: %j', async (ended, text, reports) => {
  // The purchase is with the host before the surface mounts, so it is taken on mounting and no
  // host event is needed.
  playStore({ [BUYER]: [ended] });
  const { events } = openSurface();
  await screen.findByText(text);
  // Compares the whole list of events, so an extra report fails as well. The refused subscription
  // expects two, and the gift to a community and the Zibs expect none.
  expect(events.map(({ event }) => event)).toEqual(reports);
});

it('EndedPurchases speaks on the surface that the viewer sees, and all surfaces show what they have now', async () => {
  const world = createWorld();
  const ends: EndedPurchase[] = [];
  const { tellApp } = playStore({ [BUYER]: ends });
  const [below, front] = [openSurface({ world, isInFront: false }), openSurface({ world })];
  await waitFor(() => expect(screen.getAllByText('no member')).toHaveLength(2));
  // Membership changes in the service only after both surfaces have shown "no member", so "member"
  // can appear only if they read it again.
  setMember(requireUser(world, 'me'), true);
  ends.push(end('nimbo'));
  await tellApp();
  await waitFor(() => expect(screen.getAllByText('member')).toHaveLength(2));
  // Both surfaces are mounted and show the membership, but the message belongs to the front one
  // alone: 0 below, 1 in front.
  const told = [below, front].map(({ surface }) => surface.queryAllByText(/subscribed to Nimbo/).length);
  expect(told).toEqual([0, 1]);
});

// The world's viewer is never made a member here. The surface can show "member" only because the
// purchase writes it into that surface's cache through `surfaceClients`.
it('Nimbo that is bought on one surface is known on the others at once', async () => {
  installFakeHost({ VexoraRNInAppPurchase: { purchaseProduct: async () => ({ success: true }) } });
  openSurface({ isInFront: false });
  await screen.findByText('no member');
  const options = {
    offerDetails: {} as OfferDetails,
    commerceSessionId: 's',
    source: 'theatre' as const,
    isSubscribed: false,
    refetchOffers: noop,
    requireLogin: noop,
    onPurchaseSuccess: noop,
  };
  const { platform } = createTestPlatform({ session: { isLoggedIn: true, userId: BUYER } });
  const { result } = renderHookWithProviders(() => useNimboPurchase(options), { platform });
  await act(() => result.current.purchase());
  await screen.findByText('member');
});

it('EndedPurchases leaves them with the host until their buyer is there to read', async () => {
  // In the background no surface counts as seen, so the effect returns before it takes anything or
  // subscribes to the host's event.
  const app = createManualLifecycle('background');
  lifecycle.install(app);
  const ends = [end('nimbo')];
  const { takeEndedPurchases, tellApp } = playStore({ [BUYER]: ends });
  const { unmount } = openSurface();
  await tellApp();
  expect(takeEndedPurchases).not.toHaveBeenCalled();
  unmount();

  // Another viewer asks with their own id and gets an empty list. The buyer's purchase stays in
  // `ends` for the last surface of this test.
  const other = openSurface({ userId: 'other' });
  await act(async () => app.moveTo('active'));
  expect(takeEndedPurchases.mock.calls).toEqual([['other']]);
  other.unmount();
  openSurface();
  await screen.findByText(/subscribed to Nimbo/);
});

it('EndedPurchases tells of a purchase again after a restart or a log-out, until its buyer could read it', async () => {
  playStore({ [BUYER]: [end('nimbo')] });
  const openAnew = () => {
    // Unmounting and then ending the viewer stands for a restart or a log-out. The host's list was
    // emptied by the first surface, so a repeated message has to come from what the app kept as
    // unread.
    cleanup();
    act(endUnnamedViewer);
    openSurface();
  };
  openSurface();
  await screen.findByText(/subscribed to Nimbo/);
  openAnew();
  fireEvent.click(await screen.findByText(/subscribed to Nimbo/));
  await waitFor(() => expect(screen.queryByText(/subscribed to Nimbo/)).toBeNull());
  openAnew();
  // Waits until the new surface has loaded its membership; otherwise the check for a missing
  // message could pass before anything was rendered.
  await screen.findByText('no member');
  expect(screen.queryByText(/subscribed to Nimbo/)).toBeNull();
});

it('EndedPurchases ends the hold on a gift although its buyer has just logged out', async () => {
  const gift = end('singleGift', { ...CHANNEL, recipientID: '8', recipientName: 'Agnes' });
  const { result } = renderHookWithProviders(() => usePendingGift(BUYER, CHANNEL.channelID, '8'));
  async function takeEndedPurchases() {
    // The viewer is gone before the host's answer arrives. The hold has to end all the same, which
    // works because the gift is released before `take` checks for the same viewer.
    endUnnamedViewer();
    return [gift];
  }
  installFakeHost({ VexoraRNInAppPurchase: { takeEndedPurchases } });
  openSurface();
  await waitFor(() => expect(result.current.hasEnded).toBe(true));
});
