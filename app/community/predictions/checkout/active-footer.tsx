import { useIntl } from 'react-intl';
import { defineMessages } from '#app/components';
import type { PayloadOutcome } from '../model';
import { NotLoaded } from '../views';
import { fixedPredictAmount, PER_USER_MAX_CONTRIBUTION } from './amounts';
import { CustomAmountEntry } from './custom-amount';
import { CenteredLine, StakeLine } from './footers';
import { OutcomeRow } from './outcome-row';
import type { PredictionCheckoutSheetProps } from './types';
import type { Checkout } from './use-checkout';

const messages = defineMessages({
  broadcaster: {
    id: 'PredictionFooter.broadcaster',
    defaultMessage: "Streamers can't cast a prediction on their own channel.",
  },
  spectator: {
    id: 'PredictionFooter.spectator',
    defaultMessage: 'Viewers in your region can only predict without using any {pointName}.',
  },
});

export interface StakingProps
  extends Pick<
    PredictionCheckoutSheetProps,
    'payload' | 'balance' | 'balanceReady' | 'pointName' | 'pointsImageURL' | 'isBroadcaster' | 'unreadStake'
  > {
  checkout: Checkout;
  inSpectatorMode: boolean;
}

/** The staking controls of an open prediction, for the `offered` outcomes: both of two, or that of the page in view. */
export function ActiveFooter(props: StakingProps & { offered: readonly PayloadOutcome[] }) {
  const { payload, balance, pointName, pointsImageURL, checkout, inSpectatorMode, offered } = props;
  const { formatMessage } = useIntl();
  if (props.isBroadcaster)
    return <CenteredLine color="alt">{formatMessage(messages.broadcaster)}</CenteredLine>;
  if (props.unreadStake) return <NotLoaded {...props.unreadStake} />;

  const { error, loading } = checkout;
  const pickedId = payload.userPrediction?.outcomeID;
  const staked = payload.userPrediction?.points ?? 0;
  const amount = inSpectatorMode ? null : fixedPredictAmount(balance, PER_USER_MAX_CONTRIBUTION - staked);
  const custom = offered.find(({ id }) => id === checkout.custom?.outcomeID);
  // Until the privilege is known, a moderator's stake would skip the warning.
  const isWaiting = loading || !props.balanceReady;
  const isRuledOut = (id: string) =>
    Boolean(pickedId && (pickedId !== id || inSpectatorMode)) ||
    error?.kind === 'forbidden' ||
    error?.triedOutcomeID === id;

  return (
    <>
      <StakeLine payload={payload} pointsImageURL={pointsImageURL} />
      {inSpectatorMode && (
        <CenteredLine type="caption" color="alt">
          {formatMessage(messages.spectator, { pointName })}
        </CenteredLine>
      )}
      {custom ? (
        <CustomAmountEntry
          outcome={custom}
          text={checkout.custom?.text ?? ''}
          balance={balance}
          staked={staked}
          pointName={pointName}
          loading={loading}
          onChangeText={(text) => checkout.setCustom({ outcomeID: custom.id, text })}
          onSubmit={(typed) => checkout.place({ outcomeID: custom.id, amount: typed, keepsOpen: true })}
          onCancel={() => checkout.setCustom(null)}
        />
      ) : (
        offered.map((outcome) => (
          <OutcomeRow
            key={outcome.id}
            index={payload.outcomes.indexOf(outcome)}
            outcome={outcome}
            amount={amount}
            pointsImageURL={pointsImageURL}
            disabled={isWaiting || isRuledOut(outcome.id)}
            onQuickPredict={() => checkout.place({ outcomeID: outcome.id, amount: amount ?? 0 })}
            onCustom={() => checkout.setCustom({ outcomeID: outcome.id, text: '' })}
          />
        ))
      )}
    </>
  );
}
