import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import {
  CoreInteractive,
  CoreText,
  defineMessages,
  LoadingSpinner,
  radii,
  spacing,
  useTheme,
} from '#app/components';
import {
  ImageGlow,
  MetadataBackground,
  TILE_BORDER_COLOR,
  TileFillBackground,
  ZibsBundleAnimation,
} from '../art';
import { formatOfferPrice, type SuggestedOffer } from '../offers';
import { useZibsPurchase, type ZibsPurchaseRequest } from '../use-purchase';

const messages = defineMessages({
  amount: { id: 'ZibsProduct.amount', defaultMessage: '{zibsAmount, plural, one {# Zib} other {# Zibs}}' },
  suggested: { id: 'ZibsProduct.suggested', defaultMessage: 'For you' },
  promotion: { id: 'ZibsProduct.promotion', defaultMessage: 'Special offer' },
});

const styles = StyleSheet.create({
  tile: { borderWidth: 1, borderRadius: radii.large, overflow: 'hidden' },
  dimmed: { opacity: 0.4 },
  pressed: { opacity: 0.8 },
  art: { aspectRatio: 357 / 177, alignItems: 'center', justifyContent: 'center' },
  faded: { opacity: 0.3 },
  flag: {
    position: 'absolute',
    top: 0,
    start: 0,
    maxWidth: '100%',
    paddingHorizontal: spacing.s0100,
    paddingVertical: spacing.s0025,
    borderBottomEndRadius: radii.large,
    backgroundColor: TILE_BORDER_COLOR.dark,
  },
  metadata: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    justifyContent: 'space-between',
    columnGap: spacing.s0100,
    padding: spacing.s0100,
  },
});

interface ZibsProductGridItemProps extends Omit<ZibsPurchaseRequest, 'displayPrice' | 'zibsAmount'> {
  offerDetails: SuggestedOffer;
  /** True while this bundle is being bought. */
  isLoading: boolean;
  /** True while the card is closing. */
  isClosing: boolean;
  promoId: string | undefined;
  isSuggestedOffer: boolean;
  /** Called on a tap in place of the store; set on a device that can't pay. */
  onBlocked?(): void;
  testID: string;
}

/** One bundle in the store: its art, amount and price. A tap buys it. */
export function ZibsProductGridItem(props: ZibsProductGridItemProps) {
  const { offerDetails, isLoading, isClosing } = props;
  const { zibsAmount } = offerDetails;
  const intl = useIntl();
  const variant = useTheme().appearance;
  const displayPrice = formatOfferPrice(intl, offerDetails);
  const { purchase, isPurchasing } = useZibsPurchase({ ...props, zibsAmount, displayPrice });
  const isDimmed = isClosing || (isPurchasing && !isLoading);
  const flag = (props.isSuggestedOffer && messages.suggested) || (props.promoId && messages.promotion);
  return (
    <CoreInteractive
      accessibilityState={{ busy: isLoading }}
      disabled={isDimmed}
      onPress={props.onBlocked ?? purchase}
      style={({ pressed }) => [
        styles.tile,
        { borderColor: TILE_BORDER_COLOR[variant] },
        pressed && styles.pressed,
        isDimmed && styles.dimmed,
      ]}
      testID={props.testID}
    >
      <TileFillBackground variant={variant} />
      <View style={styles.art}>
        <ImageGlow />
        <ZibsBundleAnimation
          zibsAmount={zibsAmount}
          loop
          style={[StyleSheet.absoluteFill, isLoading && styles.faded]}
        />
        {isLoading && <LoadingSpinner delay={0} />}
        {flag ? (
          <View style={styles.flag}>
            <CoreText type="caption" color="overlay" bold maxFontSizeMultiplier={1.2}>
              {intl.formatMessage(flag)}
            </CoreText>
          </View>
        ) : null}
      </View>
      <View style={styles.metadata}>
        <MetadataBackground variant={variant} />
        <View>
          <CoreText bold>{intl.formatMessage(messages.amount, { zibsAmount })}</CoreText>
        </View>
        <View>
          <CoreText>{displayPrice}</CoreText>
        </View>
      </View>
    </CoreInteractive>
  );
}
