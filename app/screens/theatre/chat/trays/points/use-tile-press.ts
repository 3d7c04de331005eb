import { useCallback } from 'react';
import type { RewardOption } from '#app/community/channel-points';
import { type OpenInput, useSelectReward } from '#app/community/channel-points/redemption';
import { useLatestRef } from '#app/platform';
import { useChatHandle } from '#app/theatre-session';
import { useTheatreChatCoordinationContext } from '../../room';
import { createRewardComposer } from './custom-reward-composer';
import { useAllRewards, useBalances, useRewardEligibility } from './use-rewards';

/** Returns the function that puts the composer in the place of the tray, for a reward that takes the viewer's text. */
export function useOpenRewardInput(): OpenInput {
  const chat = useChatHandle();
  return (reward, viewId) => {
    chat.closeTray();
    chat.openMessageTray(createRewardComposer(reward, viewId));
  };
}

/** The tiles' stable tap handler. `PointsSheets` shows what a tap opens. */
export function useTilePress(viewId: string): (reward: RewardOption) => void {
  const { canSend, isModerator } = useTheatreChatCoordinationContext();
  const selectReward = useSelectReward({
    viewId,
    pointsBalance: useBalances().pointsBalance,
    ...useRewardEligibility(),
    isModerator,
    canRedeem: canSend,
    onOpenInput: useOpenRewardInput(),
  });
  const latest = useLatestRef({ rewards: useAllRewards(), selectReward });
  return useCallback(
    ({ id }) => {
      // A tile that skipped a render holds an old prompt or stock.
      const reward = latest.current.rewards.find((current) => current.id === id);
      if (reward) latest.current.selectReward(reward);
    },
    [latest],
  );
}
