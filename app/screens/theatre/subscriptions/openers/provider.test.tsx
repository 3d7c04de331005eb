import { renderHook } from '@testing-library/react';
import { expect, it } from 'vitest';
import { noop } from '#app/platform';
import { MobileCommerceChatMode } from '#app/telemetry';
import { useTheatreSubscribe } from '#app/theatre-session';
import { SupportOpenersProvider } from '.';

it.each([
  [{ isSubscribed: false, isUpgradeEligible: false }, true],
  [{ isSubscribed: true, isUpgradeEligible: true }, true],
  // Such as a subscription with Aurix, on Android.
  [{ isSubscribed: true, isUpgradeEligible: false }, false],
  [{ isSubscribed: false, isCreator: true }, false],
  [{ isSubscribed: true }, true],
])('SupportOpenersProvider: with %j the viewer can buy a tier that they don’t have: %s', (viewer, canBuy) => {
  const state = { hasSubscriptionProducts: true, isCreator: false, ...viewer };
  const { result } = renderHook(useTheatreSubscribe, {
    wrapper: ({ children }) => (
      <SupportOpenersProvider
        state={state}
        chatMode={MobileCommerceChatMode.ColumnChat}
        openSupport={noop}
        setGiftTarget={noop}
      >
        {children}
      </SupportOpenersProvider>
    ),
  });
  expect(result.current.canBuyNextTier).toBe(canBuy);
});
