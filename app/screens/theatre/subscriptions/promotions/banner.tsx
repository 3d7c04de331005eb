import { useIntl } from 'react-intl';
import { Pressable, StyleSheet, View } from 'react-native';
import Animated from 'react-native-reanimated';
import {
  CoreText,
  darkTheme,
  defineMessages,
  IconButton,
  IconClose,
  radii,
  spacing,
  ThemeProvider,
  useAppear,
  useSpeaking,
} from '#app/components';
import { MobileCommerceSource } from '#app/telemetry';
import { useChannel, useTheatreGift, useTheatreSubscribe } from '#app/theatre-session';
import { PromoArt } from './art';
import { CountdownPill } from './countdown-pill';
import { promoKey } from './promo';
import { usePromoBannerImpressions } from './session';
import type { PromoBannerModel } from './use-promo-banner';

const messages = defineMessages({
  promtide_sub: {
    id: 'PromoBanner.promtideSub',
    defaultMessage: 'Promtide: {percent}% off a sub to {channel}',
  },
  promtide_gift_match: {
    id: 'PromoBanner.giftMatch',
    defaultMessage: 'Promtide: gift {count} or more subs and a sponsor adds more',
  },
  creator_led: {
    id: 'PromoBanner.creatorLed',
    defaultMessage: '{channel} offers {percent}% off {count, plural, one {gift subs} other {# gift subs}}',
  },
  targeted_channel_sub: {
    id: 'PromoBanner.targetedSub',
    defaultMessage: 'Just for you: {percent}% off a sub to {channel}',
  },
  targeted_gift_discount: {
    id: 'PromoBanner.targetedGift',
    defaultMessage: 'Just for you: {percent}% off {count, plural, one {gift subs} other {# gift subs}}',
  },
  sitewide_gift: {
    id: 'PromoBanner.sitewideGift',
    defaultMessage: 'Gift sale: {percent}% off {count, plural, one {gift subs} other {# gift subs}}',
  },
  dismiss: { id: 'PromoBanner.dismiss', defaultMessage: 'Dismiss offer' },
});

interface PromoBannerProps extends PromoBannerModel {
  onPress(): void;
}

/** The banner's body. It has its own dark colours in every theme. */
export function PromoBanner({ promo, channelDisplayName, onPress, onDismiss }: PromoBannerProps) {
  const { formatMessage } = useIntl();
  const values = { percent: promo.discountPercent, count: promo.minQuantity, channel: channelDisplayName };
  return (
    <ThemeProvider theme={darkTheme}>
      <View style={styles.banner} testID="promo-banner">
        <Pressable
          role="button"
          onPress={onPress}
          style={({ pressed }) => [styles.offer, pressed && styles.pressed]}
          testID="promo-banner-offer"
        >
          <PromoArt product={promo.product} />
          <View style={styles.texts}>
            <CoreText bold numberOfLines={3}>
              {formatMessage(messages[promo.kind], values)}
            </CoreText>
            <CountdownPill endAt={promo.endAt} />
          </View>
        </Pressable>
        <IconButton
          size="small"
          icon={<IconClose />}
          accessibilityLabel={formatMessage(messages.dismiss)}
          onPress={() => onDismiss()}
          testID="promo-banner-dismiss"
        />
      </View>
    </ThemeProvider>
  );
}

/**
 * The banner over the video's upper edge. It speaks once; the support buttons go on offering the discount. A tap opens
 * the support panel at the discounted product.
 */
export function BannerOverVideo(banner: PromoBannerModel) {
  const { promo } = banner;
  const { openSubscribePanel } = useTheatreSubscribe();
  const { openCommunityGift } = useTheatreGift();
  const appear = useAppear();
  usePromoBannerImpressions(promo, useChannel());
  const focusProps = useSpeaking(promoKey(promo), () => banner.onDismiss());
  const openPanel = () =>
    promo.product === 'gift' ? openCommunityGift(MobileCommerceSource.TheatreGift) : openSubscribePanel();
  return (
    <View {...focusProps} style={styles.overlay}>
      <Animated.View style={[styles.card, appear]}>
        <PromoBanner {...banner} onPress={openPanel} />
      </Animated.View>
    </View>
  );
}

const styles = StyleSheet.create({
  banner: {
    flexDirection: 'row',
    alignItems: 'center',
    paddingEnd: spacing.s0050,
    backgroundColor: '#4a2391',
  },
  offer: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.s0100,
    minHeight: 48,
    paddingVertical: spacing.s0050,
    paddingStart: spacing.s0150,
    paddingEnd: spacing.s0050,
  },
  pressed: { opacity: 0.7 },
  texts: { flex: 1, alignItems: 'flex-start', gap: spacing.s0025 },
  overlay: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    padding: spacing.s0100,
    pointerEvents: 'box-none',
  },
  card: { width: '100%', maxWidth: 380, borderRadius: radii.large, overflow: 'hidden' },
});
