/*
 * Shows one gift offer card in three states: ready, selected while purchasing, and not eligible.
 * All three share one offer object.
 */
import type { GiftEmAllOffer } from '#app/commerce/subscriptions';
import { Layout } from '#app/components';
import { noop } from '#app/platform';
import { GiftEmAllCard } from '#app/screens/theatre/subscriptions/gifts';
import type { Specimens } from '../specimen';

/**
 * The prices appear twice and have to agree: 5988 minor units with exponent 2 is 59.88, and 7188
 * is 71.88. For twelve gifts that is 4.99 each instead of 5.99.
 */
const OFFER: GiftEmAllOffer = {
  offerID: 'live-followers',
  isEligible: true,
  liveFollowerCount: 12,
  chargeQuantity: 12,
  currentPrice: 59.88,
  originalPrice: 71.88,
  currency: 'USD',
  exponent: 2,
  isTaxInclusive: true,
  rawPricing: { price: 5988, tax: 0, total: 5988, discountTotal: 7188, exponent: 2 },
  tagBindings: [],
};

export default {
  // The ineligible card spreads the offer into a new object, leaving the shared one unchanged for
  // the other two.
  GiftEmAllCard: () => (
    <Layout gap="s0100">
      <GiftEmAllCard offer={OFFER} isSelected={false} isPurchasing={false} onSelect={noop} />
      <GiftEmAllCard offer={OFFER} isSelected isPurchasing onSelect={noop} />
      <GiftEmAllCard
        offer={{ ...OFFER, isEligible: false }}
        isSelected={false}
        isPurchasing={false}
        onSelect={noop}
      />
    </Layout>
  ),
} satisfies Specimens;
