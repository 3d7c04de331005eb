import type { ReactNode } from 'react';
import { useIntl } from 'react-intl';
import { type StyleProp, StyleSheet, Text, View, type ViewStyle } from 'react-native';
import { formatPrice } from '#app/commerce/core';
import {
  CoreInteractive,
  CoreText,
  defineMessages,
  IconPopout,
  LoadingSpinner,
  MAX_FONT_SIZE_MULTIPLIER,
  radii,
  spacing,
  useTheme,
} from '#app/components';

const messages = defineMessages({
  // Struck through, before the price that holds now.
  was: { id: 'OfferCard.was', defaultMessage: 'instead of {price}' },
  opensWebsite: { id: 'OfferCard.opensWebsite', defaultMessage: 'Opens checkout on the website' },
});

/** The least that a card's text shrinks to in order to fit. */
const FIT = { numberOfLines: 1, adjustsFontSizeToFit: true, minimumFontScale: 0.6 };

const styles = StyleSheet.create({
  card: { flexGrow: 1, overflow: 'hidden', borderWidth: 1, borderRadius: radii.large },
  pressed: { opacity: 0.85 },
  dimmed: { opacity: 0.5 },
  popout: { position: 'absolute', bottom: spacing.s0075, end: spacing.s0050, zIndex: 2 },
  spinner: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
    zIndex: 3,
    opacity: 0.85,
  },
  struck: { textDecorationLine: 'line-through' },
});

interface Priced {
  currentPrice: number;
  originalPrice?: number;
  currency: string;
  opensWebCheckout?: boolean;
}

/** The price texts of an offer; `spoken` joins them for a screen reader. */
export function useOfferPrices({ currentPrice, originalPrice, currency }: Priced) {
  const intl = useIntl();
  const price = formatPrice(currentPrice, currency, {}, intl);
  const original = originalPrice === undefined ? undefined : formatPrice(originalPrice, currency, {}, intl);
  const spoken = original ? `${price} ${intl.formatMessage(messages.was, { price: original })}` : price;
  return { price, original, spoken };
}

export const OfferPrice = ({ children }: { children: ReactNode }) => (
  <CoreText bold {...FIT} testID="offer-price">
    {children}
  </CoreText>
);

export const OfferCaption = ({ children }: { children: ReactNode }) => (
  <CoreText type="caption" color="alt" {...FIT}>
    {children}
  </CoreText>
);

export const StruckPrice = ({ children }: { children: string }) => (
  <OfferCaption>
    <Text maxFontSizeMultiplier={MAX_FONT_SIZE_MULTIPLIER} style={styles.struck}>
      {children}
    </Text>
  </OfferCaption>
);

export interface OfferCardState {
  /** Whether this offer is being bought, or its web checkout is opening. */
  isSelected: boolean;
  /** Whether a purchase is under way, of this offer or of another. */
  isPurchasing: boolean;
  onPress(): void;
}

interface OfferCardProps extends OfferCardState {
  /** The text for screen readers. Without it, they read the card's texts. */
  accessibilityLabel?: string;
  opensWebCheckout?: boolean;
  style?: StyleProp<ViewStyle>;
  testID: string;
  children: ReactNode;
}

/** The pressable frame of everything that the panel sells. */
export function OfferCard(props: OfferCardProps) {
  const { isSelected, isPurchasing, opensWebCheckout, testID } = props;
  const { formatMessage } = useIntl();
  const { colors } = useTheme();
  const borderColor = isSelected ? colors.fillBrand : colors.borderBase;
  return (
    <CoreInteractive
      accessibilityRole="button"
      accessibilityLabel={props.accessibilityLabel}
      labelReplacesText
      accessibilityHint={opensWebCheckout ? formatMessage(messages.opensWebsite) : undefined}
      accessibilityState={{ busy: isSelected }}
      disabled={isPurchasing}
      onPress={props.onPress}
      style={({ pressed }) => [
        styles.card,
        { backgroundColor: colors.backgroundElevation1, borderColor },
        props.style,
        pressed && styles.pressed,
        isPurchasing && !isSelected && styles.dimmed,
      ]}
      testID={testID}
    >
      {props.children}
      {opensWebCheckout && (
        <View style={styles.popout} testID={`${testID}-popout`}>
          <IconPopout size={16} fillColor="textAlt2" />
        </View>
      )}
      {isSelected && (
        <View style={[styles.spinner, { backgroundColor: colors.backgroundElevation1 }]}>
          <LoadingSpinner />
        </View>
      )}
    </CoreInteractive>
  );
}
