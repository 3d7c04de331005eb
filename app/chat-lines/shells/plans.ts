import type { IntlShape } from 'react-intl';
import { defineMessages } from '#app/components';

const messages = defineMessages({
  tier1: { id: 'SubPlan.tier1', defaultMessage: 'Tier 1' },
  tier2: { id: 'SubPlan.tier2', defaultMessage: 'Tier 2' },
  tier3: { id: 'SubPlan.tier3', defaultMessage: 'Tier 3' },
  aurix: { id: 'SubPlan.aurix', defaultMessage: 'Aurix' },
  unknown: { id: 'SubPlan.unknown', defaultMessage: 'Tier 1' },
  // The first one that this viewer gives, not the channel's first.
  firstGift: { id: 'SubGift.first', defaultMessage: "It''s their first Gift Sub in the channel!" },
  // How many this viewer has given, not the channel's number.
  giftCount: {
    id: 'SubGift.count',
    defaultMessage:
      "{senderCount, plural, one {They''ve given # Gift Sub in the channel!} other {They''ve given # Gift Subs in the channel!}}",
  },
});

const PLANS = new Map([
  ['1000', messages.tier1],
  ['2000', messages.tier2],
  ['3000', messages.tier3],
  ['Aurix', messages.aurix],
]);

export const planTierLabel = (intl: IntlShape, plan: string): string =>
  intl.formatMessage(PLANS.get(plan) ?? messages.unknown);

/** The last sentence of a gift: how many its giver has given here. */
export function senderCountTail(intl: IntlShape, senderCount: number | null | undefined): string {
  if (!senderCount || senderCount < 0) return '';
  return intl.formatMessage(senderCount === 1 ? messages.firstGift : messages.giftCount, { senderCount });
}
