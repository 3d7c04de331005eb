/*
 * Shows a single offer to gift the followers who are watching, inside a gradient frame.
 * Eligibility and the expiry hook together yield one status, and that status picks the detail
 * text, the prices and whether the animation plays. A press hands the offer and its expiry to the
 * parent, which decides what to do with them.
 */
import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import { type GiftEmAllOffer, useGiftEmAllExpiry } from '#app/commerce/subscriptions';
import { CoreText, defineMessages, spacing, useTheme } from '#app/components';
import { LottieView } from '#app/components/lottie';
import { loadGiftAnimation } from '../art';
import {
  GiftImageBackground,
  GradientFill,
  OfferCard,
  OfferPrice,
  StruckPrice,
  useOfferPrices,
} from '../pieces';

/**
 * Used as the frame's padding, so the gradient shows as a border of this width around the inside.
 */
export const GEA_CARD_BORDER_WIDTH = 2;
export const GEA_CARD_RADIUS = 16;

const FRAME_COLORS = ['#ff38db', '#f093f9', '#ffd37a', '#fdb210'];

/**
 * The keys available, expired and ineligible double as the card's status values, by which the
 * detail text is looked up. Rename them together.
 */
const messages = defineMessages({
  title: { id: 'GiftEmAll.title', defaultMessage: 'Gift every live follower' },
  available: {
    id: 'GiftEmAll.available',
    defaultMessage: '{count, plural, one {# follower is} other {# followers are}} watching now',
  },
  expired: { id: 'GiftEmAll.expired', defaultMessage: 'This offer has expired. Tap to refresh it.' },
  ineligible: { id: 'GiftEmAll.ineligible', defaultMessage: "This offer isn't available to you right now." },
});

/**
 * The inner radius is 16 - 2 = 14, which keeps both curves concentric and the border equally wide
 * at the corners.
 */
const styles = StyleSheet.create({
  frame: { padding: GEA_CARD_BORDER_WIDTH, borderWidth: 0, borderRadius: GEA_CARD_RADIUS },
  inside: {
    flexDirection: 'row',
    minHeight: 80,
    overflow: 'hidden',
    borderRadius: GEA_CARD_RADIUS - GEA_CARD_BORDER_WIDTH,
  },
  image: { width: 87 },
  texts: { flex: 1, justifyContent: 'center', padding: spacing.s0100 },
  prices: { flexDirection: 'row', alignItems: 'baseline', gap: spacing.s0050 },
});

const GiftEmAllCardBackground = () => (
  <GradientFill idPrefix="giftEmAllFrame" colors={FRAME_COLORS} isDiagonal />
);

export interface GiftEmAllCardProps {
  offer: GiftEmAllOffer;
  isSelected: boolean;
  isPurchasing: boolean;
  /**
   * An expired offer is passed on as well, with isExpired set. The expired text promises a refresh
   * on tap, so the parent has to provide it.
   */
  onSelect(offer: GiftEmAllOffer, isExpired: boolean): void;
}

/** The gift to all followers who are watching. The offer's time runs from mount: remount the card for a fresh one. */
export function GiftEmAllCard({ offer, isSelected, isPurchasing, onSelect }: GiftEmAllCardProps) {
  const { formatMessage } = useIntl();
  const { colors } = useTheme();
  const { expired } = useGiftEmAllExpiry(offer.offerID);
  const { price, original } = useOfferPrices(offer);
  // Eligibility is checked first: an offer that is both ineligible and expired reads as
  // ineligible, and so doesn't invite a tap to refresh.
  const status = offer.isEligible ? (expired ? 'expired' : 'available') : 'ineligible';
  const title = formatMessage(messages.title);
  // The count goes to all three texts, though just the available one has a place for it.
  const detail = formatMessage(messages[status], { count: offer.liveFollowerCount });
  const isForSale = status === 'available';
  // An ineligible offer sets the same flag as a running purchase, so OfferCard treats the two
  // alike. An expired offer doesn't set it.
  return (
    <OfferCard
      isSelected={isSelected}
      isPurchasing={isPurchasing || !offer.isEligible}
      onPress={() => onSelect(offer, expired)}
      style={styles.frame}
      testID="gift-em-all-card"
    >
      <GiftEmAllCardBackground />
      <View style={[styles.inside, { backgroundColor: colors.backgroundElevation1 }]}>
        <View style={styles.image}>
          <GiftImageBackground />
          <LottieView
            source={loadGiftAnimation(offer.chargeQuantity)}
            playing={isForSale}
            loop
            style={StyleSheet.absoluteFill}
          />
        </View>
        <View style={styles.texts}>
          <CoreText bold>{title}</CoreText>
          <CoreText type="caption" color="alt">
            {detail}
          </CoreText>
          {isForSale && (
            <View style={styles.prices}>
              <OfferPrice>{price}</OfferPrice>
              {original && (
                <View aria-hidden>
                  <StruckPrice>{original}</StruckPrice>
                </View>
              )}
            </View>
          )}
        </View>
      </View>
    </OfferCard>
  );
}
