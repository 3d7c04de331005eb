import { useApolloClient } from '@apollo/client/react';
import { useIntl } from 'react-intl';
import { defineMessages, useUnseenNotice } from '#app/components';
import { accessibility, getUniqueID } from '#app/platform';
import { useChannel, useChannelState } from '#app/theatre-session';
import { emoteUnlockedText } from '../emote-unlock';
import {
  applyRewardCooldownIsInStock,
  type RewardOption,
  rewardChanged,
  updateCachedChannelPoints,
} from '../model';
import { getLateFailureMessage } from '../texts';
import { useRedeem } from './use-redeem';
import { type OpenInput, rewardSheet, useOpenReward } from './use-reward-selection';

const messages = defineMessages({
  redeemed: { id: 'Redeem.redeemed', defaultMessage: 'You redeemed “{reward}”.' },
});

interface RewardSheetInputs {
  /** The current rewards and power-ups. */
  rewards: readonly RewardOption[];
  onOpenInput: OpenInput;
}

/** The open sheet of a reward, and the redemption of what it shows. Null while there is none. */
export function useRewardSheet({ rewards, onOpenInput }: RewardSheetInputs) {
  const { cache } = useApolloClient();
  const intl = useIntl();
  const channel = useChannel();
  const [sheet, setSheet] = useChannelState(rewardSheet);
  const { redeem, isRedeeming } = useRedeem(sheet?.viewId ?? '');
  const open = useOpenReward(onOpenInput);
  const watchOutcome = useUnseenNotice(sheet);
  if (!sheet) return null;

  const { reward, viewId, transactionId } = sheet;
  const liveReward = rewards.find(({ id }) => id === reward.id);
  const requirementsChanged = liveReward !== undefined && rewardChanged(reward, liveReward);

  /** Changes the reward's sheet, also if the viewer has closed and opened it since. */
  const change = (changes: Partial<typeof sheet>) =>
    setSheet((last) => (last?.reward.id === reward.id ? { ...last, ...changes } : last));

  async function confirm(): Promise<void> {
    // A sheet still takes keys while it slides away.
    if (requirementsChanged || !sheet?.isOpen) return;
    change({ transactionId: undefined, error: undefined });
    const tellUnseen = watchOutcome((shown) => shown?.isOpen === true && shown.reward.id === reward.id);
    const result = await redeem(reward, { transactionId });
    if (result.status === 'not-redeemed') return;
    if (result.status === 'failed') {
      const names = { reward: reward.title, channel: channel.displayName };
      tellUnseen('error', getLateFailureMessage(intl, result.error, names));
      change({ error: result.error });
    } else if (result.emote) {
      tellUnseen('success', emoteUnlockedText(intl, result.emote.token));
      change({ wonEmote: result.emote });
    } else {
      if (!result.wasBooked) {
        const text = intl.formatMessage(messages.redeemed, { reward: reward.title });
        // The sheet only closes, which a screen reader doesn't explain.
        if (tellUnseen('success', text)) accessibility().announce(text);
      }
      change({ isOpen: false });
    }
  }

  return {
    ...sheet,
    visible: sheet.isOpen,
    liveReward,
    requirementsChanged,
    submitting: isRedeeming,
    onClose: () => change({ isOpen: false }),
    onConfirm: () => void confirm(),
    /** Opens the reward's current version, which may need the viewer's text by now. */
    onTryAgain: () => open(liveReward ?? reward, { viewId, transactionId: getUniqueID() }),
    onClearError: () => change({ error: undefined }),
    onCooldownComplete: () =>
      updateCachedChannelPoints(cache, channel.login, (answer) =>
        applyRewardCooldownIsInStock(answer, reward.id, channel.isLive),
      ),
  };
}
