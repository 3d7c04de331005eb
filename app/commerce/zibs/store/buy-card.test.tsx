import { act, fireEvent, screen, waitFor } from '@testing-library/react';
import { Activity, useState } from 'react';
import { Platform } from 'react-native';
import { afterEach, expect, test, vi } from 'vitest';
import { createManualLifecycle, lifecycle, noop } from '#app/platform';
import { ChannelProvider } from '#app/theatre-session';
import { createTestPlatform, installFakeHost, renderWithProviders, testChannel } from '#test/kit';
import { BuyZibsCard } from './buy-card';

afterEach(() => void vi.restoreAllMocks());

const channel = testChannel();
const priceOf = ({ id }: { id: string }) => ({
  sku: id,
  currencyCode: 'USD',
  exponent: '2',
  normalizedPrice: 199,
});

const product = (amount: number, isEligible = true) => ({
  __typename: 'ZibsProduct',
  id: `zibs.${amount}`,
  amount,
  promo: null,
  offers: [
    {
      __typename: 'Offer',
      id: `offer-${amount}`,
      eligibility: { __typename: 'OfferEligibility', isEligible },
      listing: {
        __typename: 'OfferListing',
        chargeModel: {
          __typename: 'ChargeModel',
          internal: {
            __typename: 'InternalChargeModel',
            previewPrice: {
              __typename: 'PreviewPrice',
              currency: 'USD',
              exponent: 2,
              isTaxInclusive: true,
              productPricing: { __typename: 'FixedPricing', price: 100, tax: 9, total: 109 },
            },
          },
        },
      },
    },
  ],
});

function openCard(store = {}, zibsProducts = [product(95), product(245), product(510, false)]) {
  const purchaseProduct = vi.fn(async () => ({ success: true }));
  installFakeHost({
    VexoraRNInAppPurchase: {
      checkEligibility: async () => ({ eligible: true }),
      getSkuToPricingDetails: async () => ({
        success: true,
        pricingDetails: zibsProducts.map(priceOf),
      }),
      purchaseProduct,
      ...store,
    },
  });
  const { platform, events: tracked } = createTestPlatform({ session: { isLoggedIn: true } });
  function Host() {
    const [open, setOpen] = useState(true);
    return (
      <ChannelProvider value={channel}>
        <BuyZibsCard open={open} onClose={() => setOpen(false)} source="zibs_picker" suggestedAmount={245} />
      </ChannelProvider>
    );
  }
  const card = (mode: 'visible' | 'hidden') => (
    <Activity mode={mode}>
      <Host />
    </Activity>
  );
  const { rerender, unmount } = renderWithProviders(card('visible'), {
    platform,
    graphql: {
      GetViewerGeoCountry: { requestInfo: { __typename: 'RequestInfo', countryCodeAlpha2: 'US' } },
      ZibsBuyCardOffers: { currentUser: { __typename: 'User', id: '1', zibsBalance: 10, zibsProducts } },
    },
  });
  const events = (subEvent: string) =>
    tracked.flatMap(({ properties }) => (properties?.sub_event === subEvent ? [properties] : []));
  return {
    purchaseProduct,
    events,
    unmount,
    hide: (isHidden: boolean) => rerender(card(isHidden ? 'hidden' : 'visible')),
  };
}

test('BuyZibsCard charges once for a burst of taps, and closes its session with one event', async () => {
  const { purchaseProduct, events, unmount } = openCard();
  const [small, large] = (await screen.findAllByTestId(/^zibs-store-product/)) as [HTMLElement, HTMLElement];
  await act(async () => {
    for (const tile of [small, small, large]) tile.click();
  });
  await waitFor(() => expect(events('close')).toHaveLength(1));
  fireEvent.click(large);
  unmount();
  expect(purchaseProduct).toHaveBeenCalledOnce();
  expect(events('product_loaded').map(({ quantity }) => quantity)).toEqual([95, 245]);
  expect(events('recommended_flag_loaded')).toMatchObject([{ product_id: 'zibs.245' }]);
  expect(events('close')).toMatchObject([
    { commerce_session_id: events('start')[0]?.commerce_session_id, quantity: 95, raw_price: '1990000' },
  ]);
});

test('BuyZibsCard shows what was bought at once, although the service still answers as before', async () => {
  const { purchaseProduct } = openCard();
  await screen.findByText('You have 10 Zibs');
  fireEvent.click(await screen.findByTestId('zibs-store-product-95'));
  await screen.findByText('You have 105 Zibs');
  expect(purchaseProduct).toHaveBeenCalledOnce();
});

test('BuyZibsCard: a store that opens during a purchase takes no taps until that has settled', async () => {
  let settle = (_response: { success: boolean }) => {};
  const purchaseProduct = () =>
    new Promise<{ success: boolean }>((resolve) => {
      settle = resolve;
    });
  const { unmount } = openCard({ purchaseProduct });
  fireEvent.click(await screen.findByTestId('zibs-store-product-95'));
  unmount();
  openCard();
  const tiles = await screen.findAllByTestId(/^zibs-store-product/);
  const takeTaps = () => tiles.map((tile) => tile.getAttribute('aria-disabled') !== 'true');
  expect(takeTaps()).toEqual([false, false]);
  await act(async () => settle({ success: false }));
  expect(takeTaps()).toEqual([true, true]);
});

test('BuyZibsCard tells a failure once, although the player was small when it came', async () => {
  let fail = (_error: Error) => {};
  const purchaseProduct = () => new Promise((_, reject) => (fail = reject));
  const { hide } = openCard({ purchaseProduct });
  fireEvent.click(await screen.findByTestId('zibs-store-product-95'));
  hide(true);
  await act(async () => fail(new Error('declined')));
  hide(false);
  expect(await screen.findAllByText(/error processing your purchase/)).toHaveLength(1);
  expect(screen.queryByTestId('zibs-store-purchase-error')).toBeNull();
});

test('BuyZibsCard reports an empty catalogue once, and its own close', async () => {
  const { events, unmount } = openCard({}, []);
  await screen.findByTestId('zibs-store-empty');
  unmount();
  expect(events('product_error')).toMatchObject([{ failure_reason: 'no products available' }]);
  expect(events('close')).toMatchObject([{ zibs_balance: 10, product_id: undefined }]);
});

test('BuyZibsCard offers a retry when the store gives no prices, and asks again when the viewer is back', async () => {
  const app = createManualLifecycle('active');
  lifecycle.install(app);
  const getSkuToPricingDetails = vi
    .fn()
    .mockRejectedValueOnce(new Error('offline'))
    .mockResolvedValue({ success: true, pricingDetails: [priceOf(product(95))] });
  const { events } = openCard({ getSkuToPricingDetails });
  await screen.findByTestId('zibs-store-failed-retry');
  expect(events('product_error')).toMatchObject([
    { failure_reason: 'product fetch error: android pricing fetch failed: offline' },
  ]);
  act(() => {
    app.moveTo('background');
    app.moveTo('active');
  });
  await screen.findByTestId('zibs-store-product-95');
});

test.each([
  ['usa', true],
  ['DEU', false],
  ['unanswered', false],
])(
  'BuyZibsCard on iOS shows preview prices; storefront %s links to the website: %s',
  async (countryCode, links) => {
    vi.spyOn(Platform, 'OS', 'get').mockReturnValue('ios');
    const answer = countryCode === 'unanswered' ? new Promise(noop) : Promise.resolve({ countryCode });
    openCard({ getAppStoreCountryCode: () => answer });
    expect(await screen.findAllByText('$1.09')).toHaveLength(2);
    // The store names its country in its own time.
    if (links) await screen.findByTestId('zibs-store-website');
    else expect(screen.queryByTestId('zibs-store-website')).toBeNull();
  },
);
