import { type FormatDateOptions, useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import { CoreText, defineMessages } from '#app/components';

const messages = defineMessages({
  range: { id: 'TimeInfo.range', defaultMessage: '{startTime} - {endTime}' },
  line: { id: 'TimeInfo.line', defaultMessage: '{date} · {timeRange}' },
});

export const TIME_OF_DAY = { hour: 'numeric', minute: 'numeric' } as const;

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
  const { start, end, endless = false, formatDateOptions = { month: 'long', day: 'numeric' } } = props;
  const { formatMessage, formatDate, formatTime } = useIntl();
  const startTime = formatTime(start, TIME_OF_DAY);
  const timeRange = endless
    ? startTime
    : formatMessage(messages.range, { startTime, endTime: formatTime(end, TIME_OF_DAY) });
  return (
    <View style={styles.row} testID={props.testID}>
      <CoreText color="alt-2">
        {formatMessage(messages.line, { date: formatDate(start, formatDateOptions), timeRange })}
      </CoreText>
    </View>
  );
}

const styles = StyleSheet.create({ row: { flexDirection: 'row' } });
