import { useApolloClient } from '@apollo/client/react';
import { useCallback } from 'react';
import { type RewardOption, resolveOutOfStockKind } from '#app/community/channel-points';
import { type OpenInput, useSelectReward } from '#app/community/channel-points/redemption';
import { rereadQueries } from '#app/graphql';
import { clock, useLatestRef } from '#app/platform';
import { useChannel, useChatHandle } from '#app/theatre-session';
import { useTheatreChatCoordinationContext } from '../../room';
import { createRewardComposer } from './custom-reward-composer';
import { useAllRewards, useBalances, useRedemptionCounts, useRewardEligibility } from './use-rewards';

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
  const client = useApolloClient();
  const { isLive } = useChannel();
  const latest = useLatestRef({
    rewards: useAllRewards(),
    counts: useRedemptionCounts(),
    isLive,
    selectReward,
  });
  return useCallback(
    ({ id }) => {
      const { rewards, counts, isLive, selectReward } = latest.current;
      // A tile that skipped a render holds an old prompt or stock.
      const reward = rewards.find((current) => current.id === id);
      if (!reward) return;
      selectReward(reward);
      const kind = resolveOutOfStockKind(reward, counts.get(id) ?? 0, isLive, clock().now());
      // No message tells which limits the broadcaster has changed. All phones would ask for them at once.
      if (kind && kind !== 'paused' && kind !== 'cooldown') rereadQueries(client, ['ChatChannelPoints']);
    },
    [client, latest],
  );
}
