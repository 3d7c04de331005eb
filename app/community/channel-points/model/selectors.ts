import type { ChannelPointsAnswer, CommunityGoal, PointsSettings, ViewerPoints } from './query';

export type MaybeAnswer = ChannelPointsAnswer | null | undefined;

export const getPointsSettings = (answer: MaybeAnswer) => answer?.channel?.communityPointsSettings;
export const getViewerPoints = (answer: MaybeAnswer) => answer?.channel?.self?.communityPoints;

export const getPointsBalance = (answer: MaybeAnswer): number | null =>
  getViewerPoints(answer)?.balance ?? null;

export const getPointsName = (answer: MaybeAnswer, fallback: string): string =>
  getPointsSettings(answer)?.name || fallback;

export function getPointsImageURL(answer: MaybeAnswer): string | null {
  const image = getPointsSettings(answer)?.image;
  return image?.url2x ?? image?.url4x ?? image?.url ?? null;
}

export const getAvailableClaimID = (answer: MaybeAnswer): string | null =>
  getViewerPoints(answer)?.availableClaim?.id ?? null;

/** The earn multiplier: the base rate of 1 plus every factor. */
export const sumMultipliers = (
  multipliers: readonly ({ factor: number } | null)[] | null | undefined,
): number => (multipliers ?? []).reduce((sum, multiplier) => sum + (multiplier?.factor ?? 0), 1);

export const getEarnMultiplier = (answer: MaybeAnswer): number =>
  sumMultipliers(getViewerPoints(answer)?.activeMultipliers);

/** The goals that the tray shows: those that run or have ended, except boosts. */
export const selectActiveCommunityGoals = (settings: PointsSettings | null | undefined): CommunityGoal[] =>
  (settings?.goals ?? []).filter(
    (goal): goal is CommunityGoal =>
      (goal?.status === 'STARTED' || goal?.status === 'ENDED') && goal.type !== 'BOOST',
  );

/** How often the viewer has redeemed each reward in this stream, by reward id. */
export function selectUserRedemptionCountsFromArray(
  redemptions: ViewerPoints['userRedemptions'] | undefined,
): Map<string, number> {
  const counts = new Map<string, number>();
  for (const { reward, userRedemptionsCurrentStream } of redemptions ?? []) {
    if (reward?.id) counts.set(reward.id, userRedemptionsCurrentStream ?? 0);
  }
  return counts;
}
