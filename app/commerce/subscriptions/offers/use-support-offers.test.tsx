import { act, waitFor } from '@testing-library/react';
import { useState } from 'react';
import { expect, test, vi } from 'vitest';
import { createFakeStore, installFakeHost, renderHookWithProviders } from '#test/kit';
import { createServiceGraphQLClient } from '../../../../test/kit/service';
import { prewarmAndroidPricing } from '../../core';
import { useSupportOffers } from './use-support-offers';

test('useSupportOffers asks for prices, though a prewarm ends just before a render that React drops', async () => {
  let answer = (_eligibility: object) => {};
  const checkEligibility = vi
    .fn()
    .mockReturnValueOnce(new Promise((resolve) => (answer = resolve)))
    .mockResolvedValue({ eligible: true });
  installFakeHost({ VexoraRNInAppPurchase: { ...createFakeStore(), checkEligibility } });
  const { result } = renderHookWithProviders(
    () => {
      const [, setCount] = useState(0);
      return { ...useSupportOffers({ channelLogin: 'pax', mode: 'subscribe' }), setCount };
    },
    { graphql: createServiceGraphQLClient({ viewer: 'me' }).client },
  );
  await waitFor(() => expect(result.current.data).toBeDefined());
  await act(() => prewarmAndroidPricing({ subSkuKey: '', giftSkuKey: '' }));
  // In the end no state has changed, so React drops the effects of this render.
  act(() => {
    result.current.setCount(1);
    result.current.setCount(0);
  });
  await act(async () => answer({ eligible: true }));
  await waitFor(() => expect(result.current.byTier.tier1).not.toEqual([]));
});
