import type { IntlShape } from 'react-intl';
import { defineMessages } from '#app/components';
import type { StorePurchaseRequest } from '../bridge';

const messages = defineMessages({
  subscribed: { id: '3hpjAs', defaultMessage: 'Subscribed to {displayName}' },
  giftedToCommunity: {
    id: 'Checkout.giftedElsewhere',
    defaultMessage:
      '{giftCount, plural, one {Successfully gifted # subscription in {displayName}’s channel} other {Successfully gifted # subscriptions in {displayName}’s channel}}',
  },
  gifted: { id: 'ZgbfYM', defaultMessage: 'Successfully gifted a subscription to {recipientName}' },
  nimbo: { id: 'NimboPurchase.success', defaultMessage: 'Successfully subscribed to Nimbo' },
  zibs: { id: '8SsBjg', defaultMessage: 'Successfully purchased {zibsAmount} Zibs' },
});

type Bought = Pick<
  StorePurchaseRequest,
  'productType' | 'channelName' | 'giftQuantity' | 'recipientName' | 'zibsAmount'
>;

/** Tells buyers what they have got, wherever they are by then. */
export function boughtTextOf({ formatMessage, formatNumber }: IntlShape, bought: Bought): string {
  const { productType, channelName: displayName, giftQuantity: giftCount = 1, recipientName } = bought;
  if (productType === 'recurringSub') return formatMessage(messages.subscribed, { displayName });
  if (productType === 'nimbo') return formatMessage(messages.nimbo);
  if (productType === 'zibs')
    return formatMessage(messages.zibs, { zibsAmount: formatNumber(bought.zibsAmount ?? 0) });
  return recipientName
    ? formatMessage(messages.gifted, { recipientName })
    : formatMessage(messages.giftedToCommunity, { giftCount, displayName });
}
