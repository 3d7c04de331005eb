import { useApolloClient } from '@apollo/client/react';
import { useEffect, useRef, useState } from 'react';
import { clock, getUniqueID, rememberViewer, usePlatformOrNull } from '#app/platform';
import { useChannel } from '#app/theatre-session';
import {
  applyRewardCooldownIsInStock,
  type IneligibilityReason,
  isEmoteUnlockReward,
  type RewardOption,
  rewardChanged,
  rewardIneligibility,
  updateCachedChannelPoints,
} from '../model';
import { rewardEventProps, usePointsEvents } from '../spending';
import type { RewardErrorText } from '../texts';
import { isMessageReward, isPowerUp, isRandomEmoteUnlock } from './reward-kinds';
import { useRedeem, type WonEmote } from './use-redeem';

interface RedemptionInputs {
  viewId: string;
  /** The current rewards and power-ups. */
  rewards: readonly RewardOption[];
  pointsBalance: number | null;
  isUserSubscribed: boolean;
  isChannelSubsOnlyMode: boolean;
  isModerator: boolean;
  canRedeem: boolean;
  onOpenInput(reward: RewardOption): void;
  onOpenEmoteUnlock(reward: RewardOption, transactionId: string): void;
  /** Called with an error whose sheet has closed in the meantime, also by unmounting. */
  onUnseenError(message: string): void;
}

interface Confirmation {
  /** The reward as the viewer has seen it. */
  reward: RewardOption;
  error?: RewardErrorText;
  wonEmote?: WonEmote;
}

/** Opens the sheet of a tapped tile, and redeems what the confirm sheet shows. */
export function useRewardRedemption(inputs: RedemptionInputs) {
  const { cache } = useApolloClient();
  const analytics = usePlatformOrNull()?.analytics;
  const channel = useChannel();
  const { trackSelect } = usePointsEvents(inputs.viewId);
  const { redeem, isRedeeming } = useRedeem(inputs.viewId);
  // A sheet's content stays after it has closed, for the exit animation.
  const [openSheet, setOpenSheet] = useState<'confirm' | 'ineligible' | null>(null);
  const [pending, setPending] = useState<Confirmation | null>(null);
  const [ineligible, setIneligible] = useState<{ reward: RewardOption; reason: IneligibilityReason } | null>(
    null,
  );
  /** The selection in the confirm sheet. Its transaction id serves the first request only. */
  const selection = useRef<{ transactionId?: string; openedAt: number } | null>(null);
  // Rotating remounts the tray without its sheet, so an error that arrives later must show elsewhere.
  useEffect(
    () => () => {
      selection.current = null;
    },
    [],
  );

  function close(): void {
    selection.current = null;
    setOpenSheet(null);
  }

  function open(reward: RewardOption, transactionId: string, openedAt = clock().now()): void {
    close();
    if (isMessageReward(reward) || reward.isUserInputRequired) inputs.onOpenInput(reward);
    else if (reward.kind === 'custom' || isRandomEmoteUnlock(reward)) {
      selection.current = { transactionId, openedAt };
      setPending({ reward });
      setOpenSheet('confirm');
    } else if (isEmoteUnlockReward(reward)) inputs.onOpenEmoteUnlock(reward, transactionId);
  }

  function selectReward(reward: RewardOption): void {
    const transactionId = getUniqueID();
    const reason = rewardIneligibility(reward, inputs);
    trackSelect({
      ...rewardEventProps(reward),
      is_available: reward.isRedeemable,
      reward_cost: reward.cost,
      user_points_balance: inputs.pointsBalance ?? 0,
      is_channel_moderator: inputs.isModerator,
      is_eligible: reason === null,
      content_update_enabled: false,
      transaction_uuid: transactionId,
    });
    if (isPowerUp(reward) && channel.id) {
      analytics?.track('power_ups_client_select', {
        zibs_cost: reward.cost,
        channel_id: channel.id,
        reward_id: reward.id,
        transaction_id: '',
      });
    }
    if (!inputs.canRedeem) return;
    if (reason) {
      setIneligible({ reward, reason });
      setOpenSheet('ineligible');
    } else open(reward, transactionId);
  }

  const liveReward = inputs.rewards.find(({ id }) => id === pending?.reward.id);
  const requirementsChanged = Boolean(pending && liveReward && rewardChanged(pending.reward, liveReward));

  async function confirm(): Promise<void> {
    const started = selection.current;
    if (!pending || !started || requirementsChanged) return;
    const { reward } = pending;
    const { transactionId, openedAt } = started;
    started.transactionId = undefined;
    setPending({ reward });
    const isSameViewer = rememberViewer();
    const result = await redeem(reward, { transactionId, openedAt });
    if (result.status === 'not-sent') return;
    if (selection.current !== started) {
      if (result.status === 'failed' && isSameViewer()) inputs.onUnseenError(result.error.message);
    } else if (result.status === 'failed') setPending({ reward, error: result.error });
    else if (result.emote) setPending({ reward, wonEmote: result.emote });
    else close();
  }

  return {
    selectReward,
    close,
    ineligible: ineligible && { ...ineligible, visible: openSheet === 'ineligible' },
    confirmation: pending && {
      ...pending,
      visible: openSheet === 'confirm',
      liveReward,
      requirementsChanged,
      submitting: isRedeeming,
      onConfirm: () => void confirm(),
      /** Opens the reward's current version, which may need the viewer's text by now. */
      onTryAgain: () => open(liveReward ?? pending.reward, getUniqueID(), selection.current?.openedAt),
      onCooldownComplete: function refreshPendingStock() {
        updateCachedChannelPoints(cache, channel.login, (answer) =>
          applyRewardCooldownIsInStock(answer, pending.reward.id, channel.isLive),
        );
      },
    },
  };
}
