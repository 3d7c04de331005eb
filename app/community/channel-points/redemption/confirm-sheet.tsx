import { type ReactNode, useEffect } from 'react';
import { useIntl } from 'react-intl';
import { defineMessages } from '#app/components';
import { useLatestRef, useOnChange } from '#app/platform';
import { EmoteUnlockSuccessBody, RandomEmotes, useRandomUnlock } from '../emote-unlock';
import { type EligibilityContext, isAffordable, type RewardOption } from '../model';
import {
  BalanceFooter,
  CustomPowerUpsDisclaimer,
  RewardCenterCTA,
  RewardCenterErrorMessage,
  RewardCenterSheet,
  RewardUnavailableButton,
  SpendPointsButton,
} from '../reward-center';
import { type RewardErrorText, rewardDescription } from '../texts';
import { useRewardAvailability } from './availability';
import { RequirementsChangedNotice, Shortfall } from './notices';
import { useCustomPowerUpsDisclaimer } from './power-up-disclaimer';
import { type Balances, isRandomEmoteUnlock, priceOf } from './reward-kinds';
import { RewardHero } from './reward-picture';
import type { WonEmote } from './use-redeem';

const messages = defineMessages({
  redeem: { id: 'RedeemConfirm.redeem', defaultMessage: 'Redeem' },
  unlockRandom: { id: 'b42bPv', defaultMessage: 'Unlock a Random Emote' },
});

interface PointsRedeemConfirmProps extends Balances {
  visible: boolean;
  /** The reward as the viewer has seen it. */
  reward: RewardOption;
  /** The reward as it is now; missing once the broadcaster has removed it. */
  liveReward: RewardOption | undefined;
  userRedemptionsCount: number;
  eligibility: EligibilityContext;
  requirementsChanged: boolean;
  submitting: boolean;
  error?: RewardErrorText;
  wonEmote?: WonEmote;
  onConfirm(): void;
  /** Clears the error, the notice or the success, and shows the reward as it is now. */
  onTryAgain(): void;
  onClearError(): void;
  onCooldownComplete(): void;
  /** Missing while there is no text field to share it in. */
  onShare?(token: string): void;
  onOpenEmotePicker?(): void;
  onClose(): void;
}

type CheckoutProps = PointsRedeemConfirmProps & Pick<ReturnType<typeof useRandomUnlock>, 'emotes'>;

function Checkout(props: CheckoutProps) {
  const { reward, liveReward, requirementsChanged, error, pointsName, pointsImageURL, onTryAgain } = props;
  const intl = useIntl();
  const needsDisclaimer = useCustomPowerUpsDisclaimer();
  const { obstacle, cooldownSeconds, hasCooledDown } = useRewardAvailability(
    liveReward,
    props.userRedemptionsCount,
    props.eligibility,
  );
  useOnChange(obstacle !== null, props.onClearError);
  const latest = useLatestRef(props);
  useEffect(() => {
    if (hasCooledDown) latest.current.onCooldownComplete();
  }, [hasCooledDown, latest]);

  const price = { ...priceOf(reward, props), pointsImageURL };
  const text = intl.formatMessage(isRandomEmoteUnlock(reward) ? messages.unlockRandom : messages.redeem);
  return (
    <>
      <RewardCenterCTA message={rewardDescription(intl, reward)}>
        {props.emotes ? <RandomEmotes emotes={props.emotes} /> : <RewardHero reward={reward} />}
      </RewardCenterCTA>
      {needsDisclaimer(reward) && <CustomPowerUpsDisclaimer />}
      {requirementsChanged && <RequirementsChangedNotice onAccept={onTryAgain} />}
      {error && !requirementsChanged && !obstacle && (
        <RewardCenterErrorMessage
          message={error.message}
          retryLinkText={error.retry?.linkText}
          onTryAgain={onTryAgain}
        />
      )}
      {obstacle ? (
        <RewardUnavailableButton
          {...price}
          {...obstacle}
          cooldownSecondsRemaining={cooldownSeconds}
          buttonText={text}
        />
      ) : (
        <>
          <Shortfall {...price} pointsName={pointsName} />
          <SpendPointsButton
            {...price}
            text={text}
            disabled={props.submitting || requirementsChanged || !isAffordable(price.balance, price.cost)}
            onPress={props.onConfirm}
            testID="points-redeem-confirm-button"
          />
        </>
      )}
      <BalanceFooter {...price} pointsName={pointsName} testID="points-redeem-balance" />
    </>
  );
}

/** Confirms a reward that takes no text: a custom one, a power-up or the random emote. */
export function PointsRedeemConfirm(props: PointsRedeemConfirmProps) {
  const { visible, reward, wonEmote, onShare, onTryAgain, onClose } = props;
  const { emptyState, emotes } = useRandomUnlock({
    isEnabled: isRandomEmoteUnlock(reward) && !wonEmote,
    onDismiss: onClose,
    onOpenEmotePicker: props.onOpenEmotePicker,
  });
  let body: ReactNode = (!props.submitting && emptyState) || <Checkout {...props} emotes={emotes} />;
  if (wonEmote)
    body = <EmoteUnlockSuccessBody emote={wonEmote} onShare={onShare && (() => onShare(wonEmote.token))} />;
  return (
    <RewardCenterSheet
      visible={visible}
      title={reward.title}
      onBack={wonEmote && onTryAgain}
      onClose={onClose}
      testID="points-redeem-confirm"
    >
      {body}
    </RewardCenterSheet>
  );
}
