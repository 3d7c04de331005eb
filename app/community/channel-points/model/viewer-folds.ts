// Folds of the viewer's own points. Each returns the same response when nothing changed.
import type { Cached, ChannelPointsAnswer, ViewerPoints } from './query';
import { getAvailableClaimID, getViewerPoints } from './selectors';

const NO_POINTS: Cached<ViewerPoints> = {
  __typename: 'CommunityPointsProperties',
  balance: 0,
  availableClaim: null,
  activeMultipliers: [],
  userRedemptions: null,
  limitedEarnings: null,
};

function changePoints(answer: ChannelPointsAnswer, changes: Partial<ViewerPoints>): ChannelPointsAnswer {
  const { channel } = answer;
  if (!channel) return answer;
  const communityPoints = { ...NO_POINTS, ...channel.self?.communityPoints, ...changes };
  const self = { __typename: 'ChannelSelfEdge', id: channel.id, ...channel.self, communityPoints } as const;
  return { ...answer, channel: { ...channel, self } };
}

export const applyPointsBalance = (answer: ChannelPointsAnswer, balance: number): ChannelPointsAnswer =>
  getViewerPoints(answer)?.balance === balance ? answer : changePoints(answer, { balance });

/** Puts a bonus on offer, in place of any earlier one. */
export function applyClaimOffer(answer: ChannelPointsAnswer, id: string): ChannelPointsAnswer {
  const availableClaim = { __typename: 'CommunityPointsClaim', id };
  return getViewerPoints(answer) ? changePoints(answer, { availableClaim }) : answer;
}

/** Removes a bonus from offer and sets the balance, if one is given. A newer offer is left alone. */
export function applyClaimEnd(
  answer: ChannelPointsAnswer,
  id: string,
  balance?: number | null,
): ChannelPointsAnswer {
  const points = getViewerPoints(answer);
  const offered = getAvailableClaimID(answer);
  if (!points || (offered !== null && offered !== id)) return answer;
  const cleared = offered === null ? answer : changePoints(answer, { availableClaim: null });
  return applyPointsBalance(cleared, balance ?? points.balance);
}
