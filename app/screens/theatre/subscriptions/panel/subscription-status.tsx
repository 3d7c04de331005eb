import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import { formatPrice } from '#app/commerce/core';
import {
  isBilledByStore,
  type SubscriptionBenefit,
  type SubscriptionPurchaseOption,
  type SupportMode,
  tierNumberFromString,
} from '#app/commerce/subscriptions';
import { CoreText, defineMessages, IconStar, radii, spacing, useTheme } from '#app/components';
import { useNow } from '#app/platform';

const messages = defineMessages({
  paid: { id: 'SubscriptionStatus.paid', defaultMessage: "You're subscribed at Tier {tier}" },
  gift: { id: 'SubscriptionStatus.gift', defaultMessage: 'You have a gifted Tier {tier} subscription' },
  aurix: { id: 'SubscriptionStatus.aurix', defaultMessage: "You're subscribed with Aurix" },
  renews: { id: 'SubscriptionStatus.renews', defaultMessage: 'Renews on {date, date, long}' },
  ends: { id: 'SubscriptionStatus.ends', defaultMessage: 'Ends on {date, date, long}' },
  manage: {
    id: 'SubscriptionStatus.manage',
    defaultMessage: 'Change or cancel it in the store where you bought it.',
  },
  manageElsewhere: {
    id: 'SubscriptionStatus.manageElsewhere',
    defaultMessage: 'Change or cancel it where you bought it.',
  },
  upgrade: {
    id: 'UpgradeDisclosure.upgrade',
    defaultMessage:
      'Tier {tier} replaces your current subscription today. It renews every month for {price} until you cancel in the store.',
  },
  continueGift: {
    id: 'UpgradeDisclosure.continueGift',
    defaultMessage:
      'A paid Tier {tier} subscription takes over from your gift. It renews at the end of each term until you cancel in the store.',
  },
});

const styles = StyleSheet.create({
  status: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.s0150,
    padding: spacing.s0150,
    borderRadius: radii.large,
  },
  texts: { flex: 1 },
});

/** The subscription that the viewer holds, in place of offers that they can't buy. */
export function SubscriptionStatus({ benefit }: { benefit: SubscriptionBenefit }) {
  const { formatMessage } = useIntl();
  const { colors } = useTheme();
  const now = useNow(60_000);
  const kind = (benefit.purchasedWithAurix && 'aurix') || (benefit.gift?.isGift && 'gift') || 'paid';
  const renewsAt = benefit.isDNRd ? null : benefit.renewsAt;
  const date = Date.parse(renewsAt ?? benefit.endsAt ?? '');
  return (
    <View style={[styles.status, { backgroundColor: colors.backgroundAlt }]} testID="subscription-status">
      <IconStar size={24} fillColor="fillBrand" />
      <View style={styles.texts}>
        <CoreText bold>
          {formatMessage(messages[kind], { tier: tierNumberFromString(benefit.tier) ?? 1 })}
        </CoreText>
        {/* While the store repeats a failed payment, the subscription outlasts its date. */}
        {date > now && (
          <CoreText type="caption" color="alt">
            {formatMessage(renewsAt ? messages.renews : messages.ends, { date })}
          </CoreText>
        )}
        {kind === 'paid' && (
          <CoreText type="caption" color="alt">
            {formatMessage(isBilledByStore(benefit) ? messages.manage : messages.manageElsewhere)}
          </CoreText>
        )}
      </View>
    </View>
  );
}

export const shouldShowInternalUpgradeDisclosure = (facts: {
  mode: SupportMode;
  isAlreadySubscribed: boolean;
  showTierPicker: boolean;
  isWebSubUpgrade: boolean;
}): boolean =>
  facts.mode === 'subscribe' && facts.isAlreadySubscribed && facts.showTierPicker && !facts.isWebSubUpgrade;

/** Tells a subscriber what buying `option` does to their subscription. */
export function UpgradeDisclosure({
  option,
  isGiftUpgrade,
}: {
  option: SubscriptionPurchaseOption;
  isGiftUpgrade: boolean;
}) {
  const intl = useIntl();
  const price = formatPrice(option.originalPrice ?? option.currentPrice, option.currency, {}, intl);
  return (
    <CoreText type="caption" color="alt" testID="upgrade-disclosure">
      {intl.formatMessage(isGiftUpgrade ? messages.continueGift : messages.upgrade, {
        tier: tierNumberFromString(option.tier),
        price,
      })}
    </CoreText>
  );
}
