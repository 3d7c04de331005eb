import type { IntlShape } from 'react-intl';
import { defineMessages } from '#app/components';
import { type Campaign, isLastCall } from '#app/pubsub';
import { isSubscriptionCampaign } from './model';

const messages = defineMessages({
  expiring_gift: {
    id: 'PromotionHighlight.giftDiscount',
    defaultMessage: '{percent, plural, =0 {Gift subs are on sale} other {#% off gift subs}}',
  },
  promtide_gifts: { id: 'PromotionHighlight.bonusGifts', defaultMessage: 'Promtide: bonus gift subs' },
  promtide_subs: {
    id: 'PromotionHighlight.subDiscount',
    defaultMessage: '{percent, plural, =0 {Promtide: subs are on sale} other {Promtide: #% off subs}}',
  },
  ends: { id: 'PromotionHighlight.ends', defaultMessage: 'Ends {date}' },
  lastCall: { id: 'PromotionHighlight.lastCall', defaultMessage: 'Last call! Ends {date}' },
  subscribe: { id: 'PromotionHighlight.subscribe', defaultMessage: 'Subscribe' },
  gift: { id: 'PromotionHighlight.gift', defaultMessage: 'Gift subs' },
});

export const promotionTitle = (intl: IntlShape, campaign: Campaign): string =>
  intl.formatMessage(messages[campaign.campaignType], { percent: campaign.discountPercent });

const DAY = { month: 'long', day: 'numeric' } as const;

export function promotionSubtitle(intl: IntlShape, { endDate }: Campaign, hourCycle: 'h12' | 'h23'): string {
  if (!isLastCall(endDate)) return intl.formatMessage(messages.ends, { date: intl.formatDate(endDate, DAY) });
  // Of a sale that ends at midnight, "Ends January 1" alone would promise a day too much.
  const time = { hour: 'numeric', minute: '2-digit', hourCycle } as const;
  return intl.formatMessage(messages.lastCall, { date: intl.formatDate(endDate, { ...DAY, ...time }) });
}

export const promotionActionLabel = (intl: IntlShape, campaign: Campaign): string =>
  intl.formatMessage(isSubscriptionCampaign(campaign) ? messages.subscribe : messages.gift);
