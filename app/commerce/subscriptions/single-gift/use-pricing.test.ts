/*
 * Runs the pricing hook on each platform against fake answers, lets the promotion's end pass on a
 * fake clock, and checks that the regular price comes back from data already loaded.
 */
import { act, waitFor } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { installFakeHost, renderHookWithProviders } from '#test/kit';
import { useSingleGiftPricing } from './use-pricing';

/**
 * The keys double as the SKUs that the offer names, and the amounts equal the service's 500 and
 * 400, so both platforms expect the same totals.
 */
const PRICES = { regular: 500, promo: 400 };

test.each(['ANDROID', 'IOS'] as const)(
  'useSingleGiftPricing (%s): a discount ends with its promotion, without another request',
  async (platform) => {
    // The fake clock still moves with real time; without that, `waitFor` could stall on timers
    // that never fire.
    vi.useFakeTimers({ shouldAdvanceTime: true });
    const offer = {
      id: 'offer',
      eligibility: { isEligible: true },
      promotion: {
        id: 'promotion',
        endAt: new Date(Date.now() + 60_000).toISOString(),
        promotionalSKU: 'promo',
      },
      listing: {
        chargeModel: {
          internal: { previewPrice: { currency: 'USD', exponent: 2, total: 500, discount: { total: 400 } } },
          external: { provider: 'google', previewSKU: 'regular' },
        },
      },
    };
    const products = [{ id: 'product', tier: '1000', gifting: { standard: [{ offer }] } }];
    const askService = vi.fn(() => ({ user: { id: '1', subscriptionProducts: products } }));
    const askStore = vi.fn(async () => ({
      success: true,
      pricingDetails: Object.entries(PRICES).map(([sku, normalizedPrice]) => ({
        sku,
        normalizedPrice,
        currencyCode: 'USD',
        exponent: '2',
      })),
    }));
    installFakeHost({
      VexoraRNInAppPurchase: {
        checkEligibility: async () => ({ eligible: true }),
        getSkuToPricingDetails: askStore,
      },
    });
    const { result } = renderHookWithProviders(() => useSingleGiftPricing('orla', platform), {
      graphql: {
        GetSingleGiftPricing: askService,
        GetViewerGeoCountry: { requestInfo: { countryCodeAlpha2: 'US' } },
      },
    });
    await waitFor(() => expect(result.current.offer).toMatchObject({ total: 400, promotionID: 'promotion' }));
    // Some time has passed since `endAt` was computed, so a full minute more is sure to reach it.
    await act(() => vi.advanceTimersByTimeAsync(60_000));
    expect(result.current.offer).toMatchObject({ total: 500, promotionID: undefined });
    // Counts requests over the whole test: one to the service on both platforms, and one to the
    // store on Android, none on iOS.
    expect([askService, askStore].map((ask) => ask.mock.calls.length)).toEqual([
      1,
      Number(platform === 'ANDROID'),
    ]);
  },
);
