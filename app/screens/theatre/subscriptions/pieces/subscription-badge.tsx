import { useIntl } from 'react-intl';
import type { SubscriptionPurchaseOption } from '#app/commerce/subscriptions';
import { defineMessages, Pill } from '#app/components';

const messages = defineMessages({
  popular: { id: 'DXNvpp', defaultMessage: 'POPULAR' },
  discount: { id: 'JFmZdH', defaultMessage: '{discountPercent}% OFF' },
});

export interface OfferBadge {
  type: 'DISCOUNT' | 'POPULAR';
  discountPercent?: number;
}

type BadgedOption = Pick<
  SubscriptionPurchaseOption,
  'eligibilityFilters' | 'isPromotional' | 'discountPercent' | 'badge'
>;

/** A promotion whose filters are all in `excluded` gets no discount badge. */
export function getSubscriptionBadge(
  { eligibilityFilters: filters, isPromotional, discountPercent, badge }: BadgedOption,
  excluded: ReadonlySet<string> = new Set(),
): OfferBadge | null {
  const isExcluded = filters.length > 0 && filters.every(({ value }) => excluded.has(value));
  if (isPromotional && discountPercent && !isExcluded) return { type: 'DISCOUNT', discountPercent };
  return badge === 'POPULAR' ? { type: 'POPULAR' } : null;
}

export function SubscriptionBadge({
  type,
  discountPercent = 0,
  testID = 'subscription-badge',
}: OfferBadge & { testID?: string }) {
  const { formatMessage, formatNumber } = useIntl();
  if (type === 'POPULAR') return <Pill type="info" label={formatMessage(messages.popular)} testID={testID} />;
  const percent = formatNumber(discountPercent, { maximumFractionDigits: 0 });
  const label = formatMessage(messages.discount, { discountPercent: percent });
  return <Pill type="notification" label={label} testID={testID} />;
}
