/*
 * Renders one line with the day and the time range of a scheduled stream, formatted for the
 * viewer's locale. The day is that of the start alone, so a stream that runs past midnight doesn't
 * show its second date.
 */
import { type FormatDateOptions, useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import { CoreText, defineMessages, useFormatTime } from '#app/components';

const messages = defineMessages({
  range: { id: 'TimeInfo.range', defaultMessage: '{startTime} - {endTime}' },
  line: { id: 'TimeInfo.line', defaultMessage: '{date} · {timeRange}' },
});

interface TimeInfoProps {
  start: string | Date;
  end: string | Date;
  /** True if the stream has no announced end. */
  endless?: boolean;
  formatDateOptions?: FormatDateOptions;
  testID?: string;
}

/** The day and time of a scheduled stream. */
export function TimeInfo(props: TimeInfoProps) {
  // By default the date is a long month with the day, such as "March 4" in English, without a
  // year.
  const { start, end, endless = false, formatDateOptions = { month: 'long', day: 'numeric' } } = props;
  const { formatMessage, formatDate } = useIntl();
  const formatTime = useFormatTime();
  const startTime = formatTime(start);
  // An endless stream shows its start time alone, and `end` is ignored although the prop is
  // required.
  const timeRange = endless
    ? startTime
    : formatMessage(messages.range, { startTime, endTime: formatTime(end) });
  return (
    <View style={styles.row} testID={props.testID}>
      <CoreText color="alt-2">
        {formatMessage(messages.line, { date: formatDate(start, formatDateOptions), timeRange })}
      </CoreText>
    </View>
  );
}

const styles = StyleSheet.create({ row: { flexDirection: 'row' } });
