import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import type { TierNumber } from '#app/commerce/subscriptions';
import { CoreText, defineMessages, IconCheck, IconLock, spacing } from '#app/components';
import { useEmoteLevelingEnabled } from '#app/emotes/chests';
import { useBenefitsMarqueeData } from '../marquee/data';

const messages = defineMessages({
  title: { id: 'SubscriptionBenefits.title', defaultMessage: 'What you get from {channelName}' },
  adFree: { id: 'SubscriptionBenefits.adFree', defaultMessage: 'Ad-free viewing' },
  emotes: {
    id: 'SubscriptionBenefits.emotes',
    defaultMessage: '{count, plural, one {# channel emote} other {# channel emotes}}',
  },
  modifiers: {
    id: 'SubscriptionBenefits.modifiers',
    defaultMessage: '{count, plural, one {# emote modifier} other {# emote modifiers}}',
  },
  badge: { id: 'SubscriptionBenefits.badge', defaultMessage: 'A sub badge in chat' },
  legendary: { id: 'SubscriptionBenefits.legendary', defaultMessage: 'Chests of legendary emotes' },
  gifs: { id: 'SubscriptionBenefits.gifs', defaultMessage: 'GIFs in chat' },
  gifsFrom: { id: 'SubscriptionBenefits.gifsFrom', defaultMessage: 'GIFs from Tier {tier}' },
});

const styles = StyleSheet.create({
  list: { flexDirection: 'row', flexWrap: 'wrap', rowGap: spacing.s0050, marginTop: spacing.s0050 },
  item: { flexDirection: 'row', alignItems: 'center', gap: spacing.s0050, minWidth: '50%' },
});

const Benefit = ({ children, isLocked = false }: { children: string; isLocked?: boolean }) => (
  <View style={styles.item}>
    {isLocked ? <IconLock size={16} fillColor="textAlt2" /> : <IconCheck size={16} fillColor="fillBrand" />}
    <CoreText type="caption" color="alt">
      {children}
    </CoreText>
  </View>
);

/** Lists what the selected tier brings. */
export function SubscriptionBenefitsDisplay({
  channelId,
  channelName,
  tier,
}: {
  channelId: string;
  channelName: string;
  tier: TierNumber;
}) {
  const { formatMessage } = useIntl();
  const { tierData, gifsUpsellTier } = useBenefitsMarqueeData({ channelID: channelId, gifs: true });
  const hasLegendaryEmotes = useEmoteLevelingEnabled(channelId);
  const { numModifiers, hasGifs } = tierData[tier];
  // A tier includes the emotes of the tiers below it.
  const emotes = ([1, 2, 3] as const).reduce(
    (sum, one) => sum + (one <= tier ? tierData[one].numEmotes : 0),
    0,
  );
  return (
    <View testID="subscription-benefits">
      <CoreText bold accessibilityRole="header">
        {formatMessage(messages.title, { channelName })}
      </CoreText>
      <View style={styles.list}>
        <Benefit>{formatMessage(messages.adFree)}</Benefit>
        <Benefit>{formatMessage(messages.badge)}</Benefit>
        {emotes > 0 && <Benefit>{formatMessage(messages.emotes, { count: emotes })}</Benefit>}
        {numModifiers > 0 && <Benefit>{formatMessage(messages.modifiers, { count: numModifiers })}</Benefit>}
        {hasLegendaryEmotes && <Benefit>{formatMessage(messages.legendary)}</Benefit>}
        {hasGifs && <Benefit>{formatMessage(messages.gifs)}</Benefit>}
        {!hasGifs && gifsUpsellTier && (
          <Benefit isLocked>{formatMessage(messages.gifsFrom, { tier: gifsUpsellTier })}</Benefit>
        )}
      </View>
    </View>
  );
}
