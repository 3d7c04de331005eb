/*
 * Shows two facts about a user side by side, since when they follow the channel and how long they
 * have subscribed, parted by a thin line. `OverviewSection` turns each raw value into display text
 * or null, and its inner `fact` helper then picks between that text and a "none" message.
 */
import { type MessageDescriptor, useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import { CoreText, createThemeStyles, defineMessages, spacing, useTheme } from '#app/components';

const messages = defineMessages({
  follower: { id: 'ViewerCard.followerSince', defaultMessage: 'Follower since' },
  notFollowing: { id: 'ViewerCard.notFollowing', defaultMessage: 'Not following' },
  subscribed: { id: 'ViewerCard.subscribed', defaultMessage: 'Subscribed' },
  months: {
    id: 'ViewerCard.months',
    defaultMessage: '{months, plural, =0 {Less than a month} one {# month} other {# months}}',
  },
  notSubscribed: { id: 'ViewerCard.notSubscribed', defaultMessage: 'Not subscribed' },
  channel: { id: 'ViewerCard.inChannel', defaultMessage: 'In {channel}’s channel' },
});

const stylesOf = createThemeStyles(({ colors }) =>
  StyleSheet.create({
    facts: { flexDirection: 'row', gap: spacing.s0200 },
    fact: { flex: 1, gap: 2 },
    line: { width: 1, backgroundColor: colors.borderBase },
  }),
);

export interface OverviewSectionProps {
  channelName: string;
  followedAt?: string | null;
  subscribedMonths?: number | null;
  testID: string;
}

/** A user's history with the channel, such as following and subscribing. */
export function OverviewSection({ channelName, followedAt, subscribedMonths, testID }: OverviewSectionProps) {
  const { formatMessage, formatDate } = useIntl();
  const styles = stylesOf(useTheme());
  // Null stands for "doesn't apply": the `none` message then takes the place of the value, in the
  // dimmer colour. `accessible` makes title and value one element for screen readers, so they are
  // read together.
  const fact = (title: MessageDescriptor, value: string | null, none: MessageDescriptor) => (
    <View style={styles.fact} accessible>
      <CoreText type="caption" color="alt-2">
        {formatMessage(title)}
      </CoreText>
      <CoreText bold color={value ? 'base' : 'alt-2'}>
        {value ?? formatMessage(none)}
      </CoreText>
    </View>
  );
  // The truthiness test treats an empty date like a missing one, so `formatDate` gets only
  // non-empty strings.
  const followed = followedAt ? formatDate(followedAt, { dateStyle: 'medium' }) : null;
  // Compared with null because 0 is a real value: 0 gives "Less than a month", 1 gives "1 month",
  // 5 gives "5 months", and only null or undefined lead to "Not subscribed".
  const months =
    subscribedMonths != null ? formatMessage(messages.months, { months: subscribedMonths }) : null;
  return (
    <View
      style={styles.facts}
      accessibilityLabel={formatMessage(messages.channel, { channel: channelName })}
      testID={`${testID}-overview`}
    >
      {fact(messages.follower, followed, messages.notFollowing)}
      <View style={styles.line} />
      {fact(messages.subscribed, months, messages.notSubscribed)}
    </View>
  );
}
