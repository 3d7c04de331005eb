import { useChatSelector } from '#app/chat';
import { selectUserRedemptionCountsFromArray } from '#app/community/channel-points';
import { useChatInputData } from '../../input-data';
import { useTheatreChatCoordinationContext } from '../../room';

/** The rewards and the power-ups, as one list. */
export const useAllRewards = () =>
  useChatInputData((data) => [...data.rewardOptions, ...data.powerUpOptions]);

export const useRedemptionCounts = () =>
  useChatInputData((data) => selectUserRedemptionCountsFromArray(data.userRedemptions));

export const useBalances = () =>
  useChatInputData(({ pointsBalance, zibsBalance, pointsName, pointsIconImageURL }) => ({
    pointsBalance,
    zibsBalance,
    pointsName,
    pointsImageURL: pointsIconImageURL,
  }));

/** What decides whether a reward is for this viewer. */
export function useRewardEligibility() {
  const { chatStore, standing } = useTheatreChatCoordinationContext();
  return {
    isUserSubscribed: standing.isCurrentUserSubscribed,
    isChannelSubsOnlyMode: useChatSelector(chatStore, (state) => state.roomModes.subsOnly),
  };
}
