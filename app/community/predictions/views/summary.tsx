import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import {
  CoreText,
  defineMessages,
  IconCrystalBall,
  IconNotificationSuccess,
  spacing,
  useTheme,
} from '#app/components';
import { outcomePercentage, winnerFirstOutcomes } from '#app/pubsub';
import { confirmedWinnerID, getOutcomeColorCode, type PayloadOutcome } from '../model';
import { type Alignment, OutcomeTitle, ShareNumber, SummaryStat } from './outcome-text';
import { messages, outcomeStats, type PredictionViewProps, statCaptions } from './stats';

const TRACK_WIDTH = 70;
const MIN_BAR_WIDTH = 10;
/** How many figures the summary shows. The payout line names the top predictor instead. */
const SUMMARY_STAT_COUNT = 3;

const labels = defineMessages({
  share: { id: 'PredictionSummary.share', defaultMessage: '{percentage}% of votes for {title}' },
});

const styles = StyleSheet.create({
  left: { alignItems: 'flex-start', gap: spacing.s0050 },
  right: { alignItems: 'flex-end', gap: spacing.s0050 },
  columns: { flexDirection: 'row' },
  column: { flex: 1, minWidth: 0, paddingHorizontal: spacing.s0100 },
  divided: { borderStartWidth: 1 },
  rows: { gap: spacing.s0200 },
  row: { flexDirection: 'row', gap: spacing.s0150 },
  rowText: { flex: 1, minWidth: 0 },
  rowStats: { flexDirection: 'row', flexWrap: 'wrap', columnGap: spacing.s0150 },
  hero: { minWidth: TRACK_WIDTH },
  track: { width: TRACK_WIDTH },
  bar: { height: 10, minWidth: MIN_BAR_WIDTH, borderRadius: 6 },
  reserved: { opacity: 0 },
});

interface OutcomeProps extends PredictionViewProps {
  outcome: PayloadOutcome;
  alignment: Alignment;
}

interface PercentHeroProps {
  outcome: PayloadOutcome;
  outcomes: readonly PayloadOutcome[];
  alignment: Alignment;
}

function PercentHero({ outcome, outcomes, alignment }: PercentHeroProps) {
  const { formatMessage } = useIntl();
  const percentage = outcomePercentage(outcome, outcomes);
  const colorCode = getOutcomeColorCode(outcome.color);
  return (
    <View style={[styles.hero, styles[alignment]]}>
      <ShareNumber percentage={percentage} color={colorCode} fontSize={40} />
      <View style={[styles.track, styles[alignment]]}>
        <View
          style={[styles.bar, { width: `${percentage}%`, backgroundColor: colorCode }]}
          accessible
          role="img"
          accessibilityLabel={formatMessage(labels.share, {
            percentage: Math.round(percentage),
            title: outcome.title,
          })}
        />
      </View>
    </View>
  );
}

interface OutcomeLabelProps {
  kind: 'winner' | 'pick';
  alignment: Alignment;
  /** Renders the label invisibly, to keep a column as high as its neighbour. */
  reserveSpace?: boolean;
}

function OutcomeLabel({ kind, alignment, reserveSpace = false }: OutcomeLabelProps) {
  const { formatMessage } = useIntl();
  const isWinner = kind === 'winner';
  const icon = isWinner ? (
    <IconNotificationSuccess size={16} fillColor="fillSuccess" />
  ) : (
    <IconCrystalBall size={16} fillColor="textBase" />
  );
  return (
    <View style={[styles[alignment], reserveSpace && styles.reserved]} aria-hidden={reserveSpace}>
      <SummaryStat icon={icon}>
        <CoreText bold={isWinner}>
          {formatMessage(isWinner ? messages.winner : messages.youPredicted)}
        </CoreText>
      </SummaryStat>
    </View>
  );
}

function Figures({ outcome, alignment, ...view }: OutcomeProps) {
  const intl = useIntl();
  return outcomeStats(intl, outcome, view)
    .slice(0, SUMMARY_STAT_COUNT)
    .map(({ key, icon, value, spoken }) => (
      <SummaryStat key={key} icon={icon} alignment={alignment} testID={`prediction-summary-${key}`}>
        <CoreText
          accessibilityLabel={intl.formatMessage(messages.spoken, {
            caption: intl.formatMessage(statCaptions[key]),
            value: spoken,
          })}
        >
          {value}
        </CoreText>
      </SummaryStat>
    ));
}

function TwoOutcomeColumn(props: OutcomeProps) {
  const { payload, outcome, alignment } = props;
  const { colors } = useTheme();
  const winnerId = confirmedWinnerID(payload);
  const divider = alignment === 'right' && [styles.divided, { borderColor: colors.borderBase }];
  return (
    <View style={[styles.column, styles[alignment], divider]}>
      {winnerId && (
        <OutcomeLabel kind="winner" alignment={alignment} reserveSpace={winnerId !== outcome.id} />
      )}
      <OutcomeTitle outcome={outcome} alignment={alignment} />
      <PercentHero outcome={outcome} outcomes={payload.outcomes} alignment={alignment} />
      <Figures {...props} />
      {payload.userPrediction?.outcomeID === outcome.id && <OutcomeLabel kind="pick" alignment={alignment} />}
    </View>
  );
}

function MultiOutcomeRow(props: Omit<OutcomeProps, 'alignment'>) {
  const { payload, outcome } = props;
  return (
    <View style={styles.row}>
      <View style={[styles.rowText, styles.left]}>
        <OutcomeTitle outcome={outcome} alignment="left" />
        {confirmedWinnerID(payload) === outcome.id && <OutcomeLabel kind="winner" alignment="left" />}
        {payload.userPrediction?.outcomeID === outcome.id && <OutcomeLabel kind="pick" alignment="left" />}
        <View style={styles.rowStats}>
          <Figures {...props} alignment="left" />
        </View>
      </View>
      <PercentHero outcome={outcome} outcomes={payload.outcomes} alignment="right" />
    </View>
  );
}

/** A prediction's result: two outcomes as columns, more as rows with the winner first. */
export function PredictionSummary(view: PredictionViewProps) {
  const { outcomes } = view.payload;
  const isMulti = outcomes.length > 2;
  return (
    <View style={isMulti ? styles.rows : styles.columns} testID="prediction-summary">
      {isMulti
        ? winnerFirstOutcomes(view.payload).map((outcome) => (
            <MultiOutcomeRow key={outcome.id} {...view} outcome={outcome} />
          ))
        : outcomes.map((outcome, index) => (
            <TwoOutcomeColumn
              key={outcome.id}
              {...view}
              outcome={outcome}
              alignment={index ? 'right' : 'left'}
            />
          ))}
    </View>
  );
}
