/*
 * Renders the notice of an announced price increase by filling one translatable sentence with
 * ready-made prices and formatted dates.
 */
import { TextElement } from '#web/core-ui/layout';
import { formatDate, formatMessage } from '#web/platform';

/**
 * The plural rule reads `interval`: 1 gives "every month", and 3 gives "every 3 months".
 * Placeholder names must match the keys passed to `formatMessage`.
 */
const NOTICE =
  'The price goes up on {priceIncreaseDate}. You pay {currentPrice} today, then {updatedPrice} every {interval, plural, one {month} other {# months}} from {updatedPriceDate}, per subscription and plus any applicable tax. Your subscription continues until cancelled. Cancel at any time by choosing not to renew on your subscriptions page.';

/** An announced price increase. Its prices are formatted texts. */
export interface PriceIncrease {
  /** Months between renewals. */
  interval: number;
  priceIncreaseDate: Date;
  currentPrice: string;
  updatedPrice: string;
  /** The first renewal at the new price. */
  updatedPriceDate: Date;
}

export function PriceIncreaseNotice({ priceIncreaseDate, updatedPriceDate, ...prices }: PriceIncrease) {
  // Dates become text here because their placeholders declare no date format; the prices arrive
  // already formatted.
  const dates = {
    priceIncreaseDate: formatDate(priceIncreaseDate),
    updatedPriceDate: formatDate(updatedPriceDate),
  };
  return (
    <TextElement color="alt-2" fontSize="font-size-7">
      {formatMessage(NOTICE, { ...prices, ...dates }, { _: 'SupportPanel' })}
    </TextElement>
  );
}
