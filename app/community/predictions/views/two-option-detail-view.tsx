import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import {
  CoreText,
  defineMessages,
  formatSharePercent,
  spacing,
  useLayoutSize,
  useTextScale,
  useTheme,
} from '#app/components';
import { outcomePercentage } from '#app/pubsub';
import {
  confirmedWinnerID,
  getOutcomeColorCode,
  type PayloadOutcome,
  type PredictionPayload,
} from '../model';
import { type Alignment, OutcomeTitle, ShareNumber, SummaryStat } from './outcome-text';
import { messages, type OutcomeStat, outcomeStats, type PredictionViewProps, statCaptions } from './stats';

const rowLabels = defineMessages({
  percent: {
    id: 'PredictionDetails.percent',
    defaultMessage: '{pointName} percentage. {firstOutcome}: {firstValue}. {secondOutcome}: {secondValue}',
  },
  pool: {
    id: 'PredictionDetails.pool',
    defaultMessage: '{pointName}. {firstOutcome}: {firstValue}. {secondOutcome}: {secondValue}',
  },
  ratio: {
    id: 'PredictionDetails.ratio',
    defaultMessage: 'Return ratio. {firstOutcome}: {firstValue}. {secondOutcome}: {secondValue}',
  },
  voters: {
    id: 'PredictionDetails.voters',
    defaultMessage: 'Total voters. {firstOutcome}: {firstValue}. {secondOutcome}: {secondValue}',
  },
  topbet: {
    id: 'PredictionDetails.topbet',
    defaultMessage: 'Highest vote. {firstOutcome}: {firstValue}. {secondOutcome}: {secondValue}',
  },
  topvoter: {
    id: 'PredictionDetails.topvoter',
    defaultMessage: 'Highest voter. {firstOutcome}: {firstValue}. {secondOutcome}: {secondValue}',
  },
});

/** The least widths of a share and a figure, at normal text size. The bar or caption between two of them shrinks. */
const MIN_SHARE_WIDTH = 66;
const MIN_FIGURE_WIDTH = 96;
/** The width, at normal text size, from which on a caption fits between two figures in every language. */
const MIN_ROW_WIDTH = 320;

const styles = StyleSheet.create({
  view: { gap: spacing.s0100 },
  header: { flexDirection: 'row', gap: spacing.s0100 },
  row: { flexDirection: 'row', alignItems: 'center', gap: spacing.s0100 },
  stacked: { flexWrap: 'wrap', rowGap: 0 },
  left: { flex: 1, minWidth: 0, alignItems: 'flex-start' },
  right: { flex: 1, minWidth: 0, alignItems: 'flex-end' },
  caption: { flexShrink: 1 },
  ownLine: { width: '100%' },
  bar: { flexGrow: 1, flexDirection: 'row', height: 10, borderRadius: 6, overflow: 'hidden' },
});

/** "Winner" or "Your pick" under an outcome's title. */
export function OutcomeStanding({
  payload,
  outcome,
}: {
  payload: PredictionPayload;
  outcome: PayloadOutcome;
}) {
  const { formatMessage } = useIntl();
  const isWinner = confirmedWinnerID(payload) === outcome.id;
  if (!isWinner && payload.userPrediction?.outcomeID !== outcome.id) return null;
  return (
    <CoreText type="caption" color={isWinner ? 'success' : 'alt'} bold>
      {formatMessage(isWinner ? messages.winner : messages.yourPick)}
    </CoreText>
  );
}

function DistributionBar({
  outcomes,
  hasOwnLine,
}: {
  outcomes: readonly PayloadOutcome[];
  hasOwnLine: boolean;
}) {
  const { colors } = useTheme();
  return (
    <View style={[styles.bar, hasOwnLine && styles.ownLine, { backgroundColor: colors.backgroundProgress }]}>
      {outcomes.map(({ id, color, totalPoints }) => (
        <View key={id} style={{ flexGrow: totalPoints, backgroundColor: getOutcomeColorCode(color) }} />
      ))}
    </View>
  );
}

interface StatCellProps {
  stat: OutcomeStat | undefined;
  alignment: Alignment;
  minWidth: number | undefined;
}

function StatCell({ stat, alignment, minWidth }: StatCellProps) {
  return (
    <View style={[styles[alignment], minWidth !== undefined && { minWidth }]}>
      {stat && (
        <SummaryStat icon={stat.icon} alignment={alignment}>
          <CoreText bold numberOfLines={1}>
            {stat.value}
          </CoreText>
        </SummaryStat>
      )}
    </View>
  );
}

/** Two outcomes side by side, with a row for each figure. Where it is narrow, bar and captions have lines of their own. */
export function TwoOptionDetailView({ pointName, ...view }: PredictionViewProps & { pointName: string }) {
  const intl = useIntl();
  const textScale = useTextScale();
  const { size, onLayout } = useLayoutSize();
  const isNarrow = size !== null && size.width < MIN_ROW_WIDTH * textScale;
  const figureWidth = isNarrow ? undefined : MIN_FIGURE_WIDTH * textScale;
  const { payload } = view;
  const [first, second] = payload.outcomes.map((outcome) => ({
    outcome,
    percentage: outcomePercentage(outcome, payload.outcomes),
    color: getOutcomeColorCode(outcome.color),
    stats: outcomeStats(intl, outcome, view),
  }));

  const rowStyle = [styles.row, isNarrow && styles.stacked];
  function rowProps(key: keyof typeof rowLabels, firstValue = '', secondValue = '') {
    const titles = { firstOutcome: first?.outcome.title ?? '', secondOutcome: second?.outcome.title ?? '' };
    return {
      accessible: true,
      role: 'group',
      accessibilityLabel: intl.formatMessage(rowLabels[key], {
        pointName,
        ...titles,
        firstValue,
        secondValue,
      }),
      testID: `prediction-stat-${key}`,
    } as const;
  }
  const bar = <DistributionBar outcomes={payload.outcomes} hasOwnLine={isNarrow} />;
  const heading = (side: typeof first, alignment: Alignment) => (
    <View style={styles[alignment]}>
      {side && <OutcomeTitle outcome={side.outcome} alignment={alignment} />}
      {side && <OutcomeStanding payload={payload} outcome={side.outcome} />}
    </View>
  );
  const spokenShare = (side: typeof first) => side && formatSharePercent(intl, side.percentage);
  const share = (side: typeof first, alignment: Alignment) => (
    <View style={[styles[alignment], { minWidth: MIN_SHARE_WIDTH * textScale }]}>
      {side && <ShareNumber percentage={side.percentage} color={side.color} />}
    </View>
  );

  return (
    <View style={styles.view} onLayout={onLayout} testID="prediction-two-option-details">
      <View style={styles.header}>
        {heading(first, 'left')}
        {heading(second, 'right')}
      </View>
      <View {...rowProps('percent', spokenShare(first), spokenShare(second))} style={rowStyle}>
        {share(first, 'left')}
        {!isNarrow && bar}
        {share(second, 'right')}
        {isNarrow && bar}
      </View>
      {first?.stats.map((stat, index) => {
        const caption = (
          <View style={isNarrow ? styles.ownLine : styles.caption}>
            <CoreText color="alt" textAlign="center">
              {intl.formatMessage(statCaptions[stat.key])}
            </CoreText>
          </View>
        );
        return (
          <View
            key={stat.key}
            {...rowProps(stat.key, stat.spoken, second?.stats[index]?.spoken)}
            style={rowStyle}
          >
            {isNarrow && caption}
            <StatCell stat={stat} alignment="left" minWidth={figureWidth} />
            {!isNarrow && caption}
            <StatCell stat={second?.stats[index]} alignment="right" minWidth={figureWidth} />
          </View>
        );
      })}
    </View>
  );
}
