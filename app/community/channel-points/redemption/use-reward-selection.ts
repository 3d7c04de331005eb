import { getUniqueID, useTrack } from '#app/platform';
import { channelState, useChannel, useSetChannelState } from '#app/theatre-session';
import { useOpenEmoteUnlock } from '../emote-unlock';
import {
  type IneligibilityReason,
  isEmoteUnlockReward,
  isPowerUp,
  type RewardOption,
  rewardIneligibility,
} from '../model';
import { rewardEventProps, usePointsEvents } from '../spending';
import type { RewardErrorText } from '../texts';
import { isMessageReward, isRandomEmoteUnlock } from './reward-kinds';
import type { WonEmote } from './use-redeem';

interface Selection {
  /** The showing of the tray that the tap belongs to, for analytics. */
  viewId: string;
  /** Serves the first request only. */
  transactionId?: string;
}

/** The sheet of a tapped tile. It stays after it has closed, for the exit animation. */
interface RewardSheet extends Selection {
  isOpen: boolean;
  /** The reward as the viewer has seen it. */
  reward: RewardOption;
  /** Why the reward isn't for this viewer, who then can't redeem it. */
  reason?: IneligibilityReason;
  error?: RewardErrorText;
  wonEmote?: WonEmote;
}

export const rewardSheet = channelState<RewardSheet | null>(null);

/** Opens the composer for a reward that takes the viewer's text. */
export type OpenInput = (reward: RewardOption, viewId: string) => void;

/** Returns the function that opens whatever redeems a reward: its sheet, an emote's or the composer. */
export function useOpenReward(onOpenInput: OpenInput) {
  const setSheet = useSetChannelState(rewardSheet);
  const openEmoteUnlock = useOpenEmoteUnlock();
  return (reward: RewardOption, selection: Required<Selection>): void => {
    setSheet((last) => last && { ...last, isOpen: false });
    if (isMessageReward(reward) || reward.isUserInputRequired) onOpenInput(reward, selection.viewId);
    else if (reward.kind === 'custom' || isRandomEmoteUnlock(reward))
      setSheet({ ...selection, isOpen: true, reward });
    else if (isEmoteUnlockReward(reward)) openEmoteUnlock(reward, selection);
  };
}

interface SelectionInputs {
  viewId: string;
  pointsBalance: number | null;
  isUserSubscribed: boolean;
  isChannelSubsOnlyMode: boolean;
  isModerator: boolean;
  canRedeem: boolean;
  onOpenInput: OpenInput;
}

/** Returns what a tap on a reward's tile does. */
export function useSelectReward(inputs: SelectionInputs): (reward: RewardOption) => void {
  const track = useTrack();
  const { id: channelID } = useChannel();
  const { trackSelect } = usePointsEvents(inputs.viewId);
  const setSheet = useSetChannelState(rewardSheet);
  const open = useOpenReward(inputs.onOpenInput);

  return (reward) => {
    const selection = { viewId: inputs.viewId, transactionId: getUniqueID() };
    const reason = rewardIneligibility(reward, inputs);
    trackSelect({
      ...rewardEventProps(reward),
      is_available: reward.isRedeemable,
      reward_cost: reward.cost,
      user_points_balance: inputs.pointsBalance ?? 0,
      is_channel_moderator: inputs.isModerator,
      is_eligible: reason === null,
      content_update_enabled: false,
      transaction_uuid: selection.transactionId,
    });
    if (isPowerUp(reward) && channelID) {
      track('power_ups_client_select', {
        zibs_cost: reward.cost,
        channel_id: channelID,
        reward_id: reward.id,
        transaction_id: '',
      });
    }
    if (!inputs.canRedeem) return;
    if (reason) setSheet({ ...selection, isOpen: true, reward, reason });
    else open(reward, selection);
  };
}
