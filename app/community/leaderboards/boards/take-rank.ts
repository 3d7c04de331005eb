/*
 * Works out whether to invite the viewer to take a place, which place, and how many gifts or Zibs
 * it costs. The channel's facts are drawn from the query's answer, the rank calculation either
 * refuses or names a price, and the hook reports an offer that holds at the moment of the call.
 */
import { useCallback } from 'react';
import { useLatestRef, type ViewerId } from '#app/platform';
import type { ChannelLeaderboardAnswer } from './queries';
import { boardInteractionContext, hasSubscriptionProduct } from './select';
import {
  type LeaderboardBoard,
  type LeaderboardBoardType,
  type LeaderboardInteractionContext,
  TOP_PLACES,
} from './types';

/**
 * Both the highest price offered and the highest channel minimum at which an offer is considered.
 */
export const MAX_NUM_ZIBS_CTA = 2000;
export const MIN_NUM_GIFTS_CTA = 1;
const MAX_NUM_GIFTS_CTA = 5;

export interface TargetRankingChannelContext {
  cheerMinimumZibs: number;
  hasSubscriptionProduct: boolean;
  currentUserId: ViewerId;
  channelId: string;
}

/**
 * Check isUserEligible first: in a refusal, the other two are -1.
 */
export interface TakeRankEligibility {
  isUserEligible: boolean;
  targetRank: number;
  amount: number;
}

/**
 * Frozen because every refusal returns this same object.
 */
const REFUSED: TakeRankEligibility = Object.freeze({ isUserEligible: false, targetRank: -1, amount: -1 });

/**
 * Without an answer, the zero minimum and the missing product lead to a refusal for cheers and
 * gifts alike.
 */
export const targetRankingChannelContext = (
  answer: ChannelLeaderboardAnswer | undefined,
): TargetRankingChannelContext => ({
  cheerMinimumZibs: answer?.user?.cheer?.settings?.cheerMinimumZibs ?? 0,
  hasSubscriptionProduct: hasSubscriptionProduct(answer),
  currentUserId: answer?.currentUser?.id,
  channelId: answer?.user?.id ?? '',
});

/**
 * The next place that the viewer can take, and its price in gifts or Zibs; refused when it is too dear, or can't be told:
 * whoever has no name holds a place, but isn't listed.
 */
export function getEligibleLeaderboardRank(
  boardType: LeaderboardBoardType,
  entries: readonly { rank: number; score: number }[],
  myPosition: { rank: number; score: number } | null,
  channel: TargetRankingChannelContext,
): TakeRankEligibility {
  const { cheerMinimumZibs, currentUserId, channelId } = channel;
  const isCheer = boardType === 'CHEER';
  if (boardType === 'CLIP' || (currentUserId && currentUserId === channelId)) return REFUSED;
  if (myPosition?.rank === 1 || cheerMinimumZibs > MAX_NUM_ZIBS_CTA) return REFUSED;
  if (isCheer ? cheerMinimumZibs <= 0 : !channel.hasSubscriptionProduct) return REFUSED;

  const placeAbove = myPosition && myPosition.rank > 1 ? myPosition.rank - 1 : TOP_PLACES;
  // With four rows and no place of their own, the viewer is offered the free place 5; a viewer in
  // place 3 is offered 2.
  let targetRank = Math.min(TOP_PLACES, entries.length + 1, placeAbove);
  let amount = isCheer ? cheerMinimumZibs : MIN_NUM_GIFTS_CTA;
  // Rows are looked up by position, which needs them sorted by rank and without gaps.
  const holder = entries[targetRank - 1];
  // Ranks 1, 2, 4 make three rows with a last rank of 4, so somebody is unlisted.
  const hasGap = (entries.at(-1)?.rank ?? 0) > entries.length;
  if (hasGap || (myPosition && !holder)) return REFUSED;
  // With scores 9, 5, 5 and a viewer fourth with 2, the target moves from 3 to 2 and the price is
  // 5 - 2 + 1 = 4.
  if (holder) {
    // Beating a tied score passes everybody in the tie.
    while (entries[targetRank - 2]?.score === holder.score) targetRank--;
    // The channel's minimum stays the floor: with a minimum of 100, a lead of 50 costs 100, not
    // 51.
    amount = Math.max(amount, holder.score - (myPosition?.score ?? 0) + 1);
  }
  const limit = isCheer ? MAX_NUM_ZIBS_CTA : MAX_NUM_GIFTS_CTA;
  return amount <= limit ? { isUserEligible: true, targetRank, amount } : REFUSED;
}

/** Returns a stable function that reports the offer for the latest board, if there is one. */
export function useTakeRankReport(
  board: LeaderboardBoard | undefined,
  answer: ChannelLeaderboardAnswer | undefined,
  report: (targetRank: number, amount: number, context: LeaderboardInteractionContext) => void,
): () => void {
  // The ref lets the callback keep its identity and still read the current board, answer and
  // report function.
  const latest = useLatestRef({ board, answer, report });
  return useCallback(() => {
    const { board, answer, report } = latest.current;
    if (!board) return;
    const channel = targetRankingChannelContext(answer);
    const offer = getEligibleLeaderboardRank(board.type, board.entries, board.myPosition, channel);
    if (offer.isUserEligible) report(offer.targetRank, offer.amount, boardInteractionContext(board));
  }, [latest]);
}
