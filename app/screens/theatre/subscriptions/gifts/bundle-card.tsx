/*
 * Shows one gift bundle as a selectable card with its animation, size, price and an optional
 * badge. The same tree serves both orientations, and just the style sheet changes. The badge first
 * tries the full saving text; the pill reports when that would wrap, and state kept here then
 * switches it to the percentage.
 */
import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import { formatPrice, percentOff } from '#app/commerce/core';
import type { GiftBundle } from '#app/commerce/subscriptions';
import { defineMessages, Placeholder, radii, spacing, useTheme } from '#app/components';
import { LottieView } from '#app/components/lottie';
import { useKeyedState } from '#app/platform';
import { loadGiftAnimation } from '../art';
import {
  GhostTileOverlay,
  GiftImageBackground,
  OfferCaption,
  OfferCard,
  type OfferCardState,
  OfferPrice,
  StruckPrice,
  SubscriptionBadge,
  useOfferPrices,
} from '../pieces';
import { SavePricePill } from './save-price-pill';

const messages = defineMessages({
  count: { id: 'GiftBundle.size', defaultMessage: '{count, plural, one {# sub} other {# subs}}' },
  save: { id: 'GiftBundle.save', defaultMessage: 'Save {amount}' },
  saveShort: { id: 'GiftBundle.saveShort', defaultMessage: '−{percent, number}%' },
});

/**
 * Has the same keys as the landscape sheet, because the card reads its styles from whichever one
 * is chosen. A key added to one belongs in the other too.
 */
const portrait = StyleSheet.create({
  card: { flexDirection: 'column' },
  image: { width: '100%', aspectRatio: 5 / 3 },
  badge: { position: 'absolute', top: 4, left: 4, right: 4, zIndex: 2 },
  content: { paddingHorizontal: 10, paddingVertical: 6, gap: 2, overflow: 'hidden', zIndex: 2 },
  prices: { minHeight: 32, flexDirection: 'row', flexWrap: 'wrap', alignItems: 'baseline', columnGap: 4 },
});

/**
 * The image column is fixed at 87, and the badge inside it is 79 wide, which leaves 4 on both
 * sides.
 */
const landscape = StyleSheet.create({
  card: { flexDirection: 'row', minHeight: 64 },
  image: { minWidth: 87, maxWidth: 87, flexBasis: 87, flexGrow: 0, flexShrink: 0 },
  badge: { position: 'absolute', top: 4, start: 4, width: 79, zIndex: 2 },
  content: {
    flex: 1,
    minWidth: 0,
    justifyContent: 'center',
    paddingHorizontal: 6,
    paddingVertical: 4,
    zIndex: 2,
  },
  prices: {},
});

const styles = StyleSheet.create({
  placeholder: {
    flexGrow: 1,
    minHeight: 72,
    padding: spacing.s0100,
    gap: spacing.s0050,
    borderRadius: radii.large,
  },
});

/**
 * Stands in for a card while the bundles load. It takes its width from the grid cell, like the
 * real card.
 */
export function GiftBundleCardPlaceholder() {
  const { colors } = useTheme();
  return (
    <View
      style={[styles.placeholder, { backgroundColor: colors.backgroundElevation1 }]}
      testID="gift-bundle-card-placeholder"
    >
      <Placeholder fontSize="base" width={48} />
      <Placeholder fontSize="base" width={56} />
    </View>
  );
}

/**
 * Picks between a saving pill, a popularity badge and nothing. A saving wins over POPULAR, so a
 * bundle with both shows the saving.
 */
function BundleBadge({ bundle, isPortrait }: { bundle: GiftBundle; isPortrait: boolean }) {
  const intl = useIntl();
  // Without an original price the current one takes its place, which makes the computed saving 0.
  const { currentPrice, originalPrice = currentPrice, currency } = bundle;
  // A saving given with the bundle goes before the computed one. Otherwise a price of 2000 against
  // an original 2500 yields 500.
  const saving = bundle.savingsAmount ?? originalPrice - currentPrice;
  // The pill stops measuring once the short label is on, so it can't find out by itself that the
  // full text fits again. A new saving or orientation resets this to false and has it measured
  // afresh.
  const [useShortLabel, setShortLabel] = useKeyedState([saving, isPortrait], false);
  // Stays below the hooks, which have to run in the same order on every render. A zero or negative
  // saving never reaches the pill.
  if (saving <= 0)
    return bundle.badge === 'POPULAR' && <SubscriptionBadge type="POPULAR" testID="gift-bundle-badge" />;
  return (
    <SavePricePill
      type="notification"
      label={intl.formatMessage(messages.save, { amount: formatPrice(saving, currency, {}, intl) })}
      shortLabel={intl.formatMessage(messages.saveShort, {
        percent: percentOff(originalPrice, currentPrice),
      })}
      useShortLabel={useShortLabel}
      onOverflow={() => setShortLabel(true)}
      testID="gift-bundle-badge"
    />
  );
}

interface GiftBundleCardProps extends OfferCardState {
  bundle: GiftBundle;
  isPortrait: boolean;
  isAnonymous: boolean;
}

/**
 * Selection, purchase state and the press handler pass through untouched in the rest props. The
 * count feeds the title, the animation and the test ids, so these agree for a bundle.
 */
export function GiftBundleCard({ bundle, isPortrait, isAnonymous, ...state }: GiftBundleCardProps) {
  const { formatMessage } = useIntl();
  const { price, original, spoken } = useOfferPrices(bundle);
  const layout = isPortrait ? portrait : landscape;
  const title = formatMessage(messages.count, { count: bundle.giftCount });
  const testID = `gift-bundle-${bundle.giftCount}`;
  return (
    <OfferCard
      {...state}
      accessibilityLabel={`${title}, ${spoken}`}
      opensWebCheckout={bundle.opensWebCheckout}
      style={layout.card}
      testID={testID}
    >
      <View style={layout.image}>
        <GiftImageBackground />
        {isAnonymous && <GhostTileOverlay zIndex={0} testID={`${testID}-ghosts`} />}
        <LottieView source={loadGiftAnimation(bundle.giftCount)} loop style={StyleSheet.absoluteFill} />
        <View style={layout.badge}>
          <BundleBadge bundle={bundle} isPortrait={isPortrait} />
        </View>
      </View>
      <View style={layout.content}>
        <OfferCaption>{title}</OfferCaption>
        <View style={layout.prices}>
          <OfferPrice>{price}</OfferPrice>
          {original && <StruckPrice>{original}</StruckPrice>}
        </View>
      </View>
    </OfferCard>
  );
}
