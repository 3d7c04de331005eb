import { useCallback } from 'react';
import { useChatSelector } from '#app/chat';
import type { RewardOption } from '#app/community/channel-points';
import { EmoteUnlockSheet, useEmoteUnlock } from '#app/community/channel-points/emote-unlock';
import {
  PointsIneligibleSheet,
  PointsRedeemConfirm,
  useRewardRedemption,
} from '#app/community/channel-points/redemption';
import { useSnackbar } from '#app/components';
import { useLatestRef } from '#app/platform';
import { useChatHandle } from '#app/theatre-session';
import { useTheatreChatCoordinationContext } from '../../room';
import { createRewardComposer } from './custom-reward-composer';
import { useAllRewards, useBalances, usePointsWallet, useRedemptionCounts } from './use-rewards';

/** The sheets that a tile leads to, and the tiles' stable tap handler. */
export function useTraySheets(viewId: string) {
  const chat = useChatHandle();
  const { addSnackbar } = useSnackbar();
  const { chatStore, canSend, standing, isModerator } = useTheatreChatCoordinationContext();
  const rewards = useAllRewards();
  const balances = useBalances();
  const redemptionCounts = useRedemptionCounts();
  const onUnseenError = (message: string) => addSnackbar({ message, type: 'error', fullWidth: true });
  const emoteUnlock = useEmoteUnlock({ viewId, rewards, onUnseenError });
  const points = usePointsWallet();
  const { selectReward, close, confirmation, ineligible } = useRewardRedemption({
    viewId,
    rewards,
    pointsBalance: balances.pointsBalance,
    isUserSubscribed: standing.isCurrentUserSubscribed,
    isChannelSubsOnlyMode: useChatSelector(chatStore, (state) => state.roomModes.subsOnly),
    isModerator,
    canRedeem: canSend,
    onOpenInput(reward) {
      chat.closeTray();
      chat.openMessageTray(createRewardComposer(reward, viewId));
    },
    onOpenEmoteUnlock: emoteUnlock.open,
    onUnseenError,
  });

  const latest = useLatestRef({ rewards, selectReward });
  const onTilePress = useCallback(
    ({ id }: RewardOption) => {
      // A tile that skipped a render holds an old prompt or stock.
      const reward = latest.current.rewards.find((current) => current.id === id);
      if (reward) latest.current.selectReward(reward);
    },
    [latest],
  );

  const shareEmote = (token: string) => chat.insertText(`${token} `);
  const openEmotePicker = () => chat.openTray('emote');
  const sheets = (
    <>
      {confirmation && (
        <PointsRedeemConfirm
          {...confirmation}
          {...balances}
          userRedemptionsCount={redemptionCounts.get(confirmation.reward.id) ?? 0}
          onOpenEmotePicker={() => {
            close();
            openEmotePicker();
          }}
          onShare={(token) => {
            close();
            shareEmote(token);
          }}
          onClose={close}
        />
      )}
      {ineligible && (
        <PointsIneligibleSheet
          {...ineligible}
          {...balances}
          onOpenEmotePicker={openEmotePicker}
          onClose={close}
        />
      )}
      <EmoteUnlockSheet
        unlock={emoteUnlock}
        points={points}
        onShare={shareEmote}
        onOpenEmotePicker={openEmotePicker}
      />
    </>
  );
  return { onTilePress, sheets };
}
