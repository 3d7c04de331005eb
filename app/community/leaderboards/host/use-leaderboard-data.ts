/*
 * Gathers all the data that a channel's leaderboard shows into one object. The board query comes
 * first; pushes are merged into its last known answer, and that merged answer decides which boards
 * exist and whether goals and badges are loaded at all. The goal, badge and supporter hooks run on
 * each render, and are switched off by their arguments rather than left out.
 */
import { useQuery } from '@apollo/client/react';
import { useMemo } from 'react';
import { factOfPartialQuery, useLastKnown, type ViewerId } from '#app/platform';
import { CHANNEL_LEADERBOARDS_QUERY, selectAvailableBoards, useLeaderboardPubsub } from '../boards';
import { useCreatorGoalBanner, useGiftBadgeProgress, useVelparGoal } from '../goals';
import { selectGifterBadge, useGifterBadges, useTopSupporter } from '../supporters';

/** Everything that a channel's leaderboard shows. */
export function useLeaderboardData(channelId: string, selfId: ViewerId) {
  const query = useQuery(CHANNEL_LEADERBOARDS_QUERY, {
    variables: { channelID: channelId },
    fetchPolicy: 'no-cache',
    // One failed field, such as the clip permission, doesn't hide the other boards.
    errorPolicy: 'all',
  });
  const { data, loading, error } = query;
  const answer = useLeaderboardPubsub(useLastKnown(channelId, data), {
    selfId,
    query: factOfPartialQuery(query, (boards) => Boolean(boards?.user)),
  });
  const boards = useMemo(() => selectAvailableBoards(answer), [answer]);
  const defaultBoard = answer?.user?.settings?.leaderboard?.defaultLeaderboard;
  // A channel that has turned its leaderboards off gets no strip for its goals either.
  const isGoalsAndBadgeEnabled = Boolean(defaultBoard);

  const goals = useCreatorGoalBanner(channelId, isGoalsAndBadgeEnabled);
  const { velparGoal, loading: isVelparLoading } = useVelparGoal(channelId, isGoalsAndBadgeEnabled);
  // Comes from the merged answer, so a new score for the viewer on the gift board makes the badge
  // progress load again. Without a position it is 0.
  const ownGifts = answer?.user?.channel?.leaderboardSet?.subGift?.myPosition?.score ?? 0;
  const { giftBadgeProgress } = useGiftBadgeProgress(
    channelId,
    isGoalsAndBadgeEnabled && Boolean(selfId),
    ownGifts,
  );
  const topSupporter = useTopSupporter(channelId, selfId);
  // A top supporter also needs the badge images, even when the channel's goals are off.
  const gifterBadges = useGifterBadges(isGoalsAndBadgeEnabled || topSupporter !== null);
  // A count of 0, null or undefined has no badge, so a viewer without a current badge gets no
  // image address.
  const badgeURL = (gifts: number | null | undefined) =>
    gifts ? selectGifterBadge(gifterBadges, gifts)?.image2x : undefined;

  // An error counts as a failed query only if no user came with it, since a partial answer can
  // still fill some boards. The goals are ready once both goal queries have stopped loading, and
  // never while they are turned off.
  return {
    answer,
    boards,
    defaultBoard,
    queryLoading: loading,
    queryFailed: error !== undefined && !answer?.user,
    isGoalsAndBadgeEnabled,
    areGoalsReady: isGoalsAndBadgeEnabled && !goals.loading && !isVelparLoading,
    goals,
    velparGoal,
    giftBadgeProgress,
    giftBadgeCurrentURL: badgeURL(giftBadgeProgress?.currentBadgeVersion),
    giftBadgeNextURL: badgeURL(giftBadgeProgress?.nextBadgeThreshold),
    topSupporter,
    gifterBadges,
  };
}

export type LeaderboardData = ReturnType<typeof useLeaderboardData>;
