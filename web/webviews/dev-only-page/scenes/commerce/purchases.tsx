/*
 * Calls the in-app purchase store from buttons and shows the pricing preference. The purchase
 * buttons share one session, one source and one fixed offer, so they differ only in the method and
 * its own arguments. Each run callback returns the store's result to Action.
 */
import type { OfferDetails } from '#app/commerce/core';
import { CheckBox } from '#web/core-ui/forms';
import { PageInAppPurchase as store, useNativePricingPreference } from '#web/features/commerce';
import { Action, type SceneChannel, Section, Value } from '../../scene';
import { Row } from '../../specimen';

/**
 * Passed as the first two arguments of every purchase call below.
 */
const [SESSION, SOURCE] = ['scene-session', 'dev_only_page'];

/**
 * Amounts are whole numbers scaled by the exponent: 599 with exponent 2 is 5.99. The total equals
 * the price because the tax is 0.
 */
const OFFER: OfferDetails = {
  productID: 'product-1',
  offerID: 'offer-1',
  isEligible: true,
  currency: 'USD',
  exponent: 2,
  price: 599,
  tax: 0,
  total: 599,
  isTaxInclusive: true,
};

/**
 * Renames the channel's fields to the ones the store takes, with the login as channelName. The
 * Zibs purchase gets the bare channel ID instead of this object.
 */
export function Purchases({ channel: { id, login } }: { channel: SceneChannel }) {
  const channel = { channelID: id, channelName: login };
  return (
    <Section title="Purchases">
      <Row>
        <Action label="Check eligibility" run={() => store.checkEligibility()} />
        <Action label="Store country" run={() => store.getAppStoreCountryCode()} />
        <Action label="Prices" run={() => store.getSkuToPricingDetails({ productType: 'nimbo', skus: [] })} />
        <Action label="Buy a sub" run={() => store.purchaseRecurringSub(SESSION, SOURCE, channel, OFFER)} />
        <Action label="Buy Nimbo" run={() => store.purchaseNimbo(SESSION, SOURCE, OFFER)} />
        <Action
          label="Buy one gift"
          run={() =>
            store.purchaseSingleGiftSub(SESSION, SOURCE, channel, { recipientID: '501' }, false, OFFER)
          }
        />
        <Action
          label="Buy five gifts"
          run={() => store.purchaseCommunityGiftSubs(SESSION, SOURCE, channel, 5, true, OFFER)}
        />
        <Action label="Buy Zibs" run={() => store.purchaseZibs(SESSION, SOURCE, 500, 1250, id, OFFER)} />
      </Row>
    </Section>
  );
}

/**
 * The checkbox keeps no state: the hook supplies its value and receives the change. Detected and
 * active platform are printed apart, so a difference between them can be seen.
 */
export function Pricing() {
  const { activePlatform, detectedPlatform, useInAppPricing, setUseInAppPricing } =
    useNativePricingPreference();
  return (
    <Section title="Pricing">
      <CheckBox
        label="Use in-app pricing"
        checked={useInAppPricing}
        onChange={(event) => setUseInAppPricing(event.target.checked)}
      />
      <Value name="detected platform" value={detectedPlatform} />
      <Value name="active platform" value={activePlatform} />
    </Section>
  );
}
