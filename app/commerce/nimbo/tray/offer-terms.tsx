import type { ReactNode } from 'react';
import { useIntl } from 'react-intl';
import { StyleSheet, Text } from 'react-native';
import { CoreText, defineMessages, MAX_FONT_SIZE_MULTIPLIER } from '#app/components';
import { freeTrialDaysOf, type NimboTrayProduct, nimboOfferDurationMonths } from '../offers';
import { formatNimboPrice } from './texts';

const messages = defineMessages({
  trial: { id: 'NimboOfferTerms.trial', defaultMessage: 'Free for {days, number} days, then {price}/month' },
  trialMonths: {
    id: 'NimboOfferTerms.trialMonths',
    defaultMessage:
      'Free for {days, number} days, then {price} every {months, plural, one {month} other {# months}}',
  },
  discount: {
    id: 'NimboOfferTerms.discount',
    defaultMessage: '<b>{percent, number}% off</b> <s>{regular}</s> {price} now, then {regular}/month',
  },
  discountMonths: {
    id: 'NimboOfferTerms.discountMonths',
    defaultMessage:
      '<b>{percent, number}% off</b> <s>{regular}</s> {price} now, then {regular} every {months, plural, one {month} other {# months}}',
  },
});

const styles = StyleSheet.create({ struck: { textDecorationLine: 'line-through' } });

const TAGS = {
  b: (chunks: ReactNode[]) => (
    <CoreText key="percent" bold color="success">
      {chunks}
    </CoreText>
  ),
  s: (chunks: ReactNode[]) => (
    <Text maxFontSizeMultiplier={MAX_FONT_SIZE_MULTIPLIER} key="regular" style={styles.struck}>
      {chunks}
    </Text>
  ),
};

/** What a promotion costs now and afterwards. Renders nothing for a plain offer. */
export function OfferTerms({ product }: { product: NimboTrayProduct }) {
  const intl = useIntl();
  const { price, hasFreeTrial, hasDiscount, discountPercent: percent, freeTrialFilter } = product;
  const regularPrice = product.originalPrice ?? price;
  if (!price || !regularPrice?.priceInMinor || !(hasFreeTrial || hasDiscount)) return null;
  const regular = formatNimboPrice(regularPrice, intl);
  const months = nimboOfferDurationMonths(product.offer) ?? 1;
  return (
    <CoreText textAlign="center" testID="nimbo-tray-terms">
      {hasFreeTrial
        ? intl.formatMessage(months > 1 ? messages.trialMonths : messages.trial, {
            days: freeTrialDaysOf(freeTrialFilter),
            price: regular,
            months,
          })
        : intl.formatMessage(months > 1 ? messages.discountMonths : messages.discount, {
            ...TAGS,
            months,
            percent,
            regular,
            price: formatNimboPrice(price, intl),
          })}
    </CoreText>
  );
}
