import type { ReactNode } from 'react';
import { type IntlShape, useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import { CoreText, type CoreTextProps, defineMessages, formatWholeNumber, spacing } from '#app/components';
import { didUserWin, getPointsWonByUser, totalPoolPoints } from '#app/pubsub';
import { PointsIcon } from '../../channel-points';
import type { PayloadOutcome, PredictionPayload } from '../model';
import { payoutText, statusMessages } from '../views';

const messages = defineMessages({
  balance: { id: 'PredictionFooter.balance', defaultMessage: 'Your {pointName}' },
  spent: { id: 'PredictionFooter.spent', defaultMessage: '{points} spent' },
  waiting: { id: 'PredictionFooter.waiting', defaultMessage: 'Waiting for result' },
  won: { id: 'PredictionFooter.won', defaultMessage: 'You win {pointsCount}!' },
  lost: { id: 'PredictionFooter.lost', defaultMessage: 'Better luck next time' },
});

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: spacing.s0050 },
  // Centres an inline icon on the text, rather than standing it on the baseline.
  inlineIcon: { transform: [{ translateY: 3 }] },
});

interface WithPointsImage {
  pointsImageURL: string | null;
}

export const CenteredLine = (props: CoreTextProps) => <CoreText textAlign="center" {...props} />;

/** An amount behind the points icon, as a value for a message. */
function pointsCountOf(intl: IntlShape, amount: number, imageURL: string | null): ReactNode {
  return (
    <CoreText key="pointsCount">
      <View style={styles.inlineIcon}>
        <PointsIcon imageURL={imageURL} fillColor="textBase" />
      </View>{' '}
      {formatWholeNumber(intl, amount)}
    </CoreText>
  );
}

export function BalanceFooter({
  balance,
  pointName,
  pointsImageURL,
}: WithPointsImage & { balance: number; pointName: string }) {
  const intl = useIntl();
  return (
    <View style={styles.row} accessible testID="prediction-balance">
      <CoreText bold>{intl.formatMessage(messages.balance, { pointName })}</CoreText>
      <PointsIcon imageURL={pointsImageURL} fillColor="textBase" />
      <CoreText bold>{formatWholeNumber(intl, balance)}</CoreText>
    </View>
  );
}

/** What a stake will cost that the viewer has yet to confirm. A spectator's costs nothing. */
export function HeldStake({
  amount,
  pointName,
  pointsImageURL,
}: WithPointsImage & { amount: number; pointName: string }) {
  const intl = useIntl();
  if (amount === 0) return null;
  return (
    <View style={styles.row} accessible testID="prediction-held-stake">
      <CoreText bold>{pointName}</CoreText>
      <PointsIcon imageURL={pointsImageURL} fillColor="textBase" />
      <CoreText bold>{formatWholeNumber(intl, amount)}</CoreText>
    </View>
  );
}

export function StakeLine({
  payload: { userPrediction },
  pointsImageURL,
}: WithPointsImage & { payload: PredictionPayload }) {
  const intl = useIntl();
  if (!userPrediction?.outcomeID || userPrediction.points <= 0) return null;
  return (
    <View style={styles.row} testID="prediction-stake">
      <PointsIcon imageURL={pointsImageURL} fillColor="textAlt" />
      <CoreText type="caption" color="alt">
        {intl.formatMessage(messages.spent, { points: formatWholeNumber(intl, userPrediction.points) })}
      </CoreText>
    </View>
  );
}

export function LockedFooter() {
  const { formatMessage } = useIntl();
  return (
    <View testID="prediction-locked">
      <CenteredLine bold>{formatMessage(statusMessages.locked)}</CenteredLine>
      <CenteredLine color="alt">{formatMessage(messages.waiting)}</CenteredLine>
    </View>
  );
}

/** The viewer's own result. Nothing for a viewer who didn't predict, or before the winner is known. */
export function ResolvedFooter({
  payload,
  pointsImageURL,
}: WithPointsImage & { payload: PredictionPayload }) {
  const intl = useIntl();
  const { userPrediction } = payload;
  if (!userPrediction || !payload.winningOutcomeID) return null;
  if (!didUserWin(payload, userPrediction)) {
    return <CenteredLine color="alt">{intl.formatMessage(messages.lost)}</CenteredLine>;
  }
  const won = getPointsWonByUser(payload, userPrediction);
  if (won === 0) {
    // Their region predicts without points.
    const outcome = payload.outcomes.find(({ id }) => id === userPrediction.outcomeID)?.title;
    return <CenteredLine bold>{intl.formatMessage(statusMessages.picked, { outcome })}</CenteredLine>;
  }
  const pointsCount = pointsCountOf(intl, won, pointsImageURL);
  return <CenteredLine bold>{intl.formatMessage(messages.won, { pointsCount })}</CenteredLine>;
}

interface GeneralPayoutLineProps extends WithPointsImage {
  outcomes: readonly PayloadOutcome[];
  winningOutcome: PayloadOutcome;
}

export function GeneralPayoutLine({ outcomes, winningOutcome, pointsImageURL }: GeneralPayoutLineProps) {
  const intl = useIntl();
  if (winningOutcome.totalUsers === 0)
    return <CenteredLine>{intl.formatMessage(statusMessages.nobodyWon)}</CenteredLine>;
  const pointsCount = pointsCountOf(intl, totalPoolPoints(outcomes), pointsImageURL);
  const text = payoutText(intl, winningOutcome, pointsCount);
  return text && <CenteredLine testID="prediction-payout">{text}</CenteredLine>;
}
