import { selectUserRedemptionCountsFromArray } from '#app/community/channel-points';
import { useChatInputData } from '../../input-data';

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
