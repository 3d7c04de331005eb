import type { ReactNode } from 'react';
import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import { CoreText, formatSharePercent, spacing } from '#app/components';
import { outcomePercentage } from '#app/pubsub';
import { getOutcomeColorCode, type PayloadOutcome } from '../model';
import { ShareNumber, SummaryStat } from './outcome-text';
import { messages, outcomeStats, type PredictionViewProps, statCaptions } from './stats';

const styles = StyleSheet.create({
  rows: { alignSelf: 'stretch', gap: spacing.s0100 },
  row: { flexDirection: 'row', alignItems: 'center', gap: spacing.s0200 },
  label: { flex: 1, alignItems: 'flex-end' },
  value: { flex: 1, minWidth: 0 },
});

interface RowProps {
  label: string;
  accessibilityLabel: string;
  testID?: string;
}

const Row = ({ label, children, ...rest }: RowProps & { children: ReactNode }) => (
  <View {...rest} style={styles.row} accessible role="group">
    <View style={styles.label}>
      <CoreText color="alt">{label}</CoreText>
    </View>
    <View style={styles.value}>{children}</View>
  </View>
);

function StatRow({
  icon,
  value,
  valueNumberOfLines,
  ...row
}: RowProps & { icon: ReactNode; value: string; valueNumberOfLines: number }) {
  return (
    <Row {...row}>
      <SummaryStat icon={icon}>
        <CoreText bold numberOfLines={valueNumberOfLines}>
          {value}
        </CoreText>
      </SummaryStat>
    </Row>
  );
}

const PercentStatRow = ({ percentage, color, ...row }: RowProps & { percentage: number; color: string }) => (
  <Row {...row}>
    <ShareNumber percentage={percentage} color={color} />
  </Row>
);

export function OutcomeStatRows({ outcome, ...view }: PredictionViewProps & { outcome: PayloadOutcome }) {
  const intl = useIntl();
  const percentage = outcomePercentage(outcome, view.payload.outcomes);
  function rowProps(key: keyof typeof statCaptions, value: string): RowProps {
    const caption = intl.formatMessage(statCaptions[key]);
    const accessibilityLabel = intl.formatMessage(messages.spoken, { caption, value });
    return { label: caption, accessibilityLabel, testID: `prediction-stat-${key}` };
  }
  return (
    <View style={styles.rows}>
      <PercentStatRow
        {...rowProps('percent', formatSharePercent(intl, percentage))}
        percentage={percentage}
        color={getOutcomeColorCode(outcome.color)}
      />
      {outcomeStats(intl, outcome, view).map(({ key, icon, value, spoken }) => (
        <StatRow key={key} {...rowProps(key, spoken)} icon={icon} value={value} valueNumberOfLines={1} />
      ))}
    </View>
  );
}
