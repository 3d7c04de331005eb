import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import { CoreText, defineMessages, IconGift, IconZibs } from '#app/components';
import type { ZelvanePayload } from '../../kernel';
import { subsText, zibsText } from '../texts';
import { useZelvaneCardStyle } from './frames';

const messages = defineMessages({
  // Between two amounts: "300 Zibs or 2 Subs".
  or: { id: '2i6Aqd', defaultMessage: 'or' },
  // A line of its own, below two amounts: "300 Zibs or 2 Subs".
  caption: { id: 'kH/YKK', defaultMessage: 'remaining to complete level {level}' },
});

interface Remaining {
  zibsRemaining: number;
  subsRemaining: number;
  level: number;
}

/** What completes the level; null when nothing is missing or the conversion rates are unknown. */
export function participationRemaining({
  goal,
  progression,
  level,
  expanded,
}: ZelvanePayload): Remaining | null {
  const points = goal - progression;
  const { zibs = 0, subs = 0 } = expanded?.conversionRates ?? {};
  if (!(points > 0 && zibs > 0 && subs > 0)) return null;
  return { zibsRemaining: Math.ceil(points / zibs), subsRemaining: Math.ceil(points / subs), level };
}

export function ZelvaneParticipationRemaining({ zibsRemaining, subsRemaining, level }: Remaining) {
  const intl = useIntl();
  return (
    <View style={[useZelvaneCardStyle(), styles.card]} accessible testID="highlight-zelvane-remaining">
      <View style={styles.amounts}>
        <IconZibs size={18} />
        <CoreText bold>{zibsText(intl, zibsRemaining)}</CoreText>
        <CoreText bold>{intl.formatMessage(messages.or)}</CoreText>
        <IconGift size={18} />
        <CoreText bold>{subsText(intl, subsRemaining)}</CoreText>
      </View>
      <CoreText type="caption" color="alt">
        {intl.formatMessage(messages.caption, { level })}
      </CoreText>
    </View>
  );
}

const styles = StyleSheet.create({
  card: { alignItems: 'center' },
  amounts: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', justifyContent: 'center', gap: 6 },
});
