import { useIntl } from 'react-intl';
import { Button, defineMessages, useDeferUntilClosed } from '#app/components';
import { useChannel } from '#app/theatre-session';
import { type IneligibilityReason, isEmoteUnlockReward, type RewardOption } from '../model';
import { BalanceFooter, RewardCenterCTA, RewardCenterSheet } from '../reward-center';
import { channelNameOrFallback, rewardIneligibilityMessage } from '../texts';
import type { Balances } from './reward-kinds';
import { RewardHero } from './reward-picture';

const messages = defineMessages({
  openPicker: { id: 'KcUVJF', defaultMessage: 'Open Emote Picker' },
  dismiss: { id: 'IneligibleSheet.dismiss', defaultMessage: 'Got it!' },
});

interface PointsIneligibleSheetProps extends Omit<Balances, 'zibsBalance'> {
  visible: boolean;
  reward: RewardOption;
  reason: IneligibilityReason;
  onOpenEmotePicker(): void;
  onClose(): void;
}

/** Explains why a reward isn't for this viewer. */
export function PointsIneligibleSheet(props: PointsIneligibleSheetProps) {
  const { visible, reward, reason, onClose } = props;
  const intl = useIntl();
  const name = channelNameOrFallback(intl, useChannel().displayName);
  const { deferUntilClosed, onClosed } = useDeferUntilClosed({ show: visible, onClose });
  const isEmoteReward = isEmoteUnlockReward(reward);
  const celebratory = isEmoteReward && reason === 'ALREADY_SUBBED';
  return (
    <RewardCenterSheet
      visible={visible}
      title={reward.title}
      onClose={onClose}
      onClosed={onClosed}
      testID="points-ineligible"
    >
      <RewardCenterCTA
        message={rewardIneligibilityMessage(intl, reason, name, { isEmoteReward })}
        button={
          <Button
            fullWidth
            size="large"
            variant={celebratory ? 'primary' : 'secondary'}
            onPress={() => (celebratory ? deferUntilClosed(props.onOpenEmotePicker) : onClose())}
            testID="points-ineligible-action"
          >
            {intl.formatMessage(celebratory ? messages.openPicker : messages.dismiss)}
          </Button>
        }
      >
        <RewardHero reward={reward} isBouncing={celebratory} />
      </RewardCenterCTA>
      <BalanceFooter
        balance={props.pointsBalance}
        pointsName={props.pointsName}
        pointsImageURL={props.pointsImageURL}
      />
    </RewardCenterSheet>
  );
}
