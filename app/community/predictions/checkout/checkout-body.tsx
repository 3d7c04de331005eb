import { useState } from 'react';
import { useIntl } from 'react-intl';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { spacing, Title, useTextScale } from '#app/components';
import { getSubmissionEndMs } from '#app/pubsub';
import { usePredictionPhase } from '../model';
import {
  DetailsStatusLine,
  MultiOptionDetailView,
  PredictionCountdown,
  PredictionSummary,
  statusMessages,
  TwoOptionDetailView,
} from '../views';
import { ActiveFooter, type StakingProps } from './active-footer';
import {
  BalanceFooter,
  CenteredLine,
  GeneralPayoutLine,
  HeldStake,
  LockedFooter,
  ResolvedFooter,
  StakeLine,
} from './footers';
import { ModeratorWarningStep, OutcomeBadge, TermsStep } from './steps';

/** The height of a screen, at normal text size, that shows both the figures and the buttons below them. */
const ROOMY_HEIGHT = 600;

const styles = StyleSheet.create({
  body: { gap: spacing.s0150 },
  /** A low screen shows only the top of the sheet: there the buttons come before the figures. */
  buttonsFirst: { flexDirection: 'column-reverse' },
  heading: { alignItems: 'center', gap: spacing.s0050 },
  status: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center', columnGap: spacing.s0100 },
});

/** The checkout's current step. A held stake is offered only while the prediction is open. */
export function CheckoutBody({ onLearnMore, ...props }: StakingProps & { onLearnMore(): void }) {
  const { payload, pointName, pointsImageURL, checkout } = props;
  const { outcomes } = payload;
  const { formatMessage } = useIntl();
  const isLow = useWindowDimensions().height < ROOMY_HEIGHT * useTextScale();
  const phase = usePredictionPhase(payload);
  const [page, setPage] = useState(() => {
    const ownID = checkout.custom?.outcomeID ?? payload.userPrediction?.outcomeID;
    return Math.max(
      0,
      outcomes.findIndex(({ id }) => id === ownID),
    );
  });

  const { held, loading, cancelHeld } = checkout;
  const heldOutcome = phase === 'open' && outcomes.find(({ id }) => id === held?.attempt.outcomeID);
  if (heldOutcome) {
    const stake = { amount: held?.attempt.amount ?? 0, pointName, pointsImageURL };
    const step = { loading, onCancel: cancelHeld, stake: <HeldStake {...stake} /> };
    return held?.step === 'terms' ? (
      <TermsStep {...step} outcome={heldOutcome} pointName={pointName} onAccept={checkout.acceptTerms} />
    ) : (
      <ModeratorWarningStep {...step} onContinue={checkout.continuePastWarning} onLearnMore={onLearnMore} />
    );
  }

  const view = { payload, pointsImageURL };
  const isMulti = outcomes.length > 2;
  const endsAtMs = phase === 'open' ? getSubmissionEndMs(payload) : null;
  const winner =
    phase === 'resolved' ? outcomes.find(({ id }) => id === payload.winningOutcomeID) : undefined;
  return (
    <View style={styles.body}>
      <View style={styles.heading}>
        <OutcomeBadge outcome={winner} />
        <Title size="title" textAlign="center">
          {payload.title}
        </Title>
        <View style={styles.status}>
          <DetailsStatusLine payload={payload} phase={phase} />
          {endsAtMs !== null && (
            <PredictionCountdown endsAtMs={endsAtMs} type="body" testID="prediction-countdown" />
          )}
        </View>
      </View>
      {phase === 'resolved' ? (
        <>
          <ResolvedFooter {...view} />
          {winner && (
            <GeneralPayoutLine outcomes={outcomes} winningOutcome={winner} pointsImageURL={pointsImageURL} />
          )}
          <PredictionSummary {...view} />
        </>
      ) : (
        <View style={[styles.body, isLow && styles.buttonsFirst]}>
          {isMulti ? (
            <MultiOptionDetailView {...view} index={page} onIndexChange={setPage} dotsFirst={isLow} />
          ) : (
            <TwoOptionDetailView {...view} pointName={pointName} />
          )}
          {phase === 'open' && (
            <View style={styles.body}>
              <ActiveFooter {...props} offered={isMulti ? outcomes.slice(page, page + 1) : outcomes} />
            </View>
          )}
        </View>
      )}
      {phase === 'locked' && (
        <>
          <StakeLine {...view} />
          <LockedFooter />
        </>
      )}
      {phase === 'canceled' && <CenteredLine bold>{formatMessage(statusMessages.refunded)}</CenteredLine>}
      {props.balanceReady && (
        <BalanceFooter balance={props.balance} pointName={pointName} pointsImageURL={pointsImageURL} />
      )}
    </View>
  );
}
