import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import {
  CoreText,
  defineMessages,
  formatDigitalDuration,
  IconTimer,
  spacing,
  useTimeoutCountdown,
} from '#app/components';

const DAY_SECONDS = 86_400;
/** Longer times are shown in whole days. */
const FAR_SECONDS = 2 * DAY_SECONDS;

const messages = defineMessages({
  days: { id: 'PromoBanner.daysLeft', defaultMessage: '{days, plural, one {# day} other {# days}} left' },
  time: { id: 'PromoBanner.timeLeft', defaultMessage: '{time} left' },
});

/** The time until a promotion ends. A tick re-renders only this pill. */
export function CountdownPill({ endAt }: { endAt: string }) {
  const { formatMessage, locale } = useIntl();
  const { secondsRemaining } = useTimeoutCountdown(Date.parse(endAt), { coarseAboveSeconds: FAR_SECONDS });
  return (
    <View style={styles.pill} testID="promo-banner-countdown">
      <IconTimer size={12} fillColor="textBase" />
      <CoreText type="caption" bold tabularNums numberOfLines={1}>
        {secondsRemaining > FAR_SECONDS
          ? formatMessage(messages.days, { days: Math.floor(secondsRemaining / DAY_SECONDS) })
          : formatMessage(messages.time, { time: formatDigitalDuration(locale, secondsRemaining) })}
      </CoreText>
    </View>
  );
}

const styles = StyleSheet.create({
  pill: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.s0050,
    paddingVertical: spacing.s0025,
    paddingHorizontal: spacing.s0100,
    borderRadius: 12,
    backgroundColor: 'rgba(0, 0, 0, 0.32)',
  },
});
