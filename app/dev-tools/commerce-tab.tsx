import { useState } from 'react';
import { mockResubEnabled } from '#app/callouts';
import { closeDevTools } from '#app/platform';
import { resetCorvaleFtue } from '#app/screens/theatre/corvale/stores';
import { nativePricingPreference } from '#app/screens/theatre/subscriptions/model';
import {
  PROMO_BANNER_KINDS,
  previewPromoBanner,
  resetBannerSession,
} from '#app/screens/theatre/subscriptions/promotions';
import { removeStorageValue, useStorage } from '#app/storage';
import { ActionButton, Heading, Note, Separator, StatusLine, TabScroll } from './controls';

const TEST_ID = 'dev-tools-commerce';

/** Makes Corvale's first run show again. Closes the panel, because a phone can't present the card's modal beside it. */
function restartCorvaleFirstRun(): void {
  closeDevTools();
  resetCorvaleFtue();
}

/** Brings back what a viewer normally sees once: promotion banners, the resub callout, Corvale's first run. */
export function CommerceTab() {
  const [status, setStatus] = useState('');
  const mockResub = useStorage(mockResubEnabled);

  const action = (id: string, label: string, run: () => void, outcome: string) => (
    <ActionButton
      key={id}
      label={label}
      onPress={() => {
        run();
        setStatus(outcome);
      }}
      testID={`${TEST_ID}-${id}`}
    />
  );

  return (
    <TabScroll testID={TEST_ID} footer={<StatusLine text={status} testID={`${TEST_ID}-status`} />}>
      <Heading>Subscriptions</Heading>
      {action(
        'mock-resub',
        `Turn the mock resub ${mockResub.value ? 'off' : 'on'}`,
        () => mockResub.setValue(!mockResub.value),
        mockResub.value ? 'Mock resub is off.' : 'Mock resub is on: every live theatre offers to share it.',
      )}
      {action(
        'forget-pricing',
        'Forget the pricing preference',
        () => removeStorageValue(nativePricingPreference),
        'Pricing preference forgotten, for every account on this device.',
      )}
      <Separator />
      <Heading>Corvale</Heading>
      <ActionButton
        label="Reset the first-run card and coach marks"
        detail="Closes the tools. Both show again on the Corvale stage."
        onPress={restartCorvaleFirstRun}
        testID={`${TEST_ID}-reset-corvale`}
      />
      <Separator />
      <Heading>Promotion banner</Heading>
      {action(
        'reset-banners',
        'Bring back dismissed banners',
        resetBannerSession,
        'Dismissed banners are back.',
      )}
      <Note>
        A sample replaces the channel's own banner until it is dismissed. No offer stands behind it.
      </Note>
      {PROMO_BANNER_KINDS.map((kind) =>
        action(
          `sample-${kind}`,
          `Sample: ${kind}`,
          () => previewPromoBanner(kind),
          `Showing a sample ${kind} banner.`,
        ),
      )}
    </TabScroll>
  );
}
