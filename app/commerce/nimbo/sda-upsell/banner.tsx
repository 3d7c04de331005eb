import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import {
  Button,
  CoreText,
  defineMessages,
  IconButton,
  IconClose,
  IconNimbo,
  spacing,
  useTheme,
} from '#app/components';
import type { NimboUpsell } from '../offers';

const messages = defineMessages({
  pitch: { id: 'SDAUpsell.pitch', defaultMessage: 'Watch without ads' },
  plain: { id: 'SDAUpsell.plain', defaultMessage: 'Get Nimbo' },
  trial: { id: 'SDAUpsell.trial', defaultMessage: 'Try Nimbo free' },
  discount: { id: 'SDAUpsell.discount', defaultMessage: '{percent, number}% off Nimbo' },
  dismiss: { id: 'SDAUpsell.dismiss', defaultMessage: 'Dismiss the Nimbo offer' },
});

const styles = StyleSheet.create({
  banner: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.s0100,
    minHeight: 48,
    paddingVertical: spacing.s0050,
    paddingStart: spacing.s0150,
    paddingEnd: spacing.s0050,
  },
  // Two lines of this width hold it in every language. A long button takes a second line, too.
  pitch: { flex: 1, minWidth: 104 },
  action: { flexShrink: 1 },
});

interface SDAUpsellBannerProps extends Pick<NimboUpsell, 'isFreeTrial' | 'discountPercent'> {
  onPress(): void;
  onDismiss(): void;
}

export function SDAUpsellBanner({
  isFreeTrial,
  discountPercent: percent,
  onPress,
  onDismiss,
}: SDAUpsellBannerProps) {
  const { formatMessage } = useIntl();
  const { colors } = useTheme();
  const label = isFreeTrial ? messages.trial : percent ? messages.discount : messages.plain;
  return (
    <View style={[styles.banner, { backgroundColor: colors.backgroundAlt }]}>
      <IconNimbo size={20} fillColor="fillBrand" />
      <View style={styles.pitch}>
        <CoreText bold numberOfLines={2}>
          {formatMessage(messages.pitch)}
        </CoreText>
      </View>
      <View style={styles.action}>
        <Button size="small" onPress={onPress} testID="sda-upsell-cta">
          {formatMessage(label, { percent })}
        </Button>
      </View>
      <IconButton
        variant="secondary"
        size="small"
        icon={<IconClose size={20} fillColor="textBase" />}
        accessibilityLabel={formatMessage(messages.dismiss)}
        onPress={onDismiss}
        testID="sda-upsell-dismiss"
      />
    </View>
  );
}
