import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import { formatPrice, getDurationMonthsText, getPriceSuffix } from '#app/commerce/core';
import {
  type SubscriptionPurchaseOption,
  useSubscriptionPromotionImpressions,
} from '#app/commerce/subscriptions';
import {
  CoreText,
  defineMessages,
  Placeholder,
  radii,
  spacing,
  useIsLargeText,
  useTheme,
} from '#app/components';
import {
  getSubscriptionBadge,
  OfferCaption,
  OfferCard,
  type OfferCardState,
  OfferPrice,
  StruckPrice,
  SubscriptionBadge,
  useOfferPrices,
} from '../pieces';

const messages = defineMessages({
  none: { id: 'SubscriptionGrid.none', defaultMessage: "This tier isn't available right now." },
});

const PLACEHOLDERS = [1, 2, 3];

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: spacing.s0075 },
  column: { gap: spacing.s0075 },
  card: { flexBasis: 0, minHeight: 85, justifyContent: 'flex-end', padding: spacing.s0100 },
  stacked: { flexBasis: 'auto' },
  badge: { flexGrow: 1, paddingBottom: spacing.s0050 },
  placeholder: { flexGrow: 1, gap: spacing.s0050, overflow: 'hidden', borderRadius: radii.large },
});

function SubscriptionCardPlaceholder() {
  const { colors } = useTheme();
  return (
    <View
      style={[styles.card, styles.placeholder, { backgroundColor: colors.backgroundElevation1 }]}
      testID="subscription-card-placeholder"
    >
      <Placeholder width={64} fontSize="base" />
      <Placeholder width={96} fontSize="heading" />
    </View>
  );
}

function SubscriptionCard({ option, ...state }: OfferCardState & { option: SubscriptionPurchaseOption }) {
  const intl = useIntl();
  const { durationMonths: months } = option;
  const { price, original, spoken } = useOfferPrices(option);
  const badge = getSubscriptionBadge(option);
  const duration = getDurationMonthsText(months, intl);
  const monthly = formatPrice(option.pricePerMonth, option.currency, {}, intl) + getPriceSuffix(1, intl);
  return (
    <OfferCard
      {...state}
      accessibilityLabel={`${duration}, ${spoken}`}
      opensWebCheckout={option.opensWebCheckout}
      style={[styles.card, useIsLargeText() && styles.stacked]}
      testID={`subscription-card-${months}`}
    >
      <View style={styles.badge}>{badge && <SubscriptionBadge {...badge} />}</View>
      <CoreText color="alt">{duration}</CoreText>
      <OfferPrice>{price}</OfferPrice>
      {original ? <StruckPrice>{original}</StruckPrice> : <OfferCaption>{monthly}</OfferCaption>}
    </OfferCard>
  );
}

interface SubscriptionGridProps {
  options: readonly SubscriptionPurchaseOption[];
  channelId: string | undefined;
  loading: boolean;
  selectedId: string | null;
  isPurchasing: boolean;
  onSelect(id: string): void;
}

/** One tier's options, by duration. */
export function SubscriptionGrid({
  options,
  channelId,
  loading,
  selectedId,
  isPurchasing,
  onSelect,
}: SubscriptionGridProps) {
  const { formatMessage } = useIntl();
  const layout = useIsLargeText() ? styles.column : styles.row;
  useSubscriptionPromotionImpressions(options, channelId, loading);
  if (!loading && options.length === 0)
    return <CoreText color="alt">{formatMessage(messages.none)}</CoreText>;
  return (
    <View style={layout} testID="subscription-grid">
      {loading
        ? PLACEHOLDERS.map((key) => <SubscriptionCardPlaceholder key={key} />)
        : options.map((option) => (
            <SubscriptionCard
              key={option.id}
              option={option}
              isSelected={option.id === selectedId}
              isPurchasing={isPurchasing}
              onPress={() => onSelect(option.id)}
            />
          ))}
    </View>
  );
}
