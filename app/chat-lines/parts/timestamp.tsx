/*
 * Shows when a message was sent as small, muted inline text. The sent time is cut down to its
 * minute before the text is made, and the locale and the viewer's 24-hour setting come from hooks.
 */
import { type IntlShape, useIntl } from 'react-intl';
import { StyleSheet } from 'react-native';
import { createThemeStyles, useTheme } from '#app/components';
import { formatClockTime, useUses24HourClock } from '#app/host';
import { InlineText } from './elements';
import { rememberLatest } from './remember-latest';

export const formatTimestamp = formatClockTime;

const stylesOf = createThemeStyles(({ colors, fontSize }) =>
  StyleSheet.create({
    time: { color: colors.textAlt2, fontSize: fontSize.small, fontVariant: ['tabular-nums'] },
  }),
);

/**
 * Takes whole minutes, so all times within one minute ask for the same text: 125_000 and 179_999
 * ms both become minute 2, formatted as 120_000 ms. The no-break space keeps the time apart from
 * what follows.
 */
const minuteText = rememberLatest(
  (minute: number, intl: IntlShape, uses24HourClock: boolean, keepDayPeriod: boolean) =>
    `${formatTimestamp(minute * 60_000, intl, uses24HourClock, { keepDayPeriod })}\u00a0`,
);

export interface TimestampPartProps {
  /** When the message was sent, in epoch milliseconds. */
  vmxSentTs: number;
  /** "9:05 PM" in place of "9:05". */
  keepDayPeriod?: boolean;
  testID?: string;
}

export function TimestampPart({
  vmxSentTs,
  keepDayPeriod = false,
  testID = 'chat-timestamp',
}: TimestampPartProps) {
  const intl = useIntl();
  const uses24HourClock = useUses24HourClock();
  return (
    <InlineText style={stylesOf(useTheme()).time} testID={testID}>
      {minuteText(Math.floor(vmxSentTs / 60_000), intl, uses24HourClock, keepDayPeriod)}
    </InlineText>
  );
}
