import { useQuery } from '@apollo/client/react';
import { type DocumentType, graphql } from '#app/graphql';
import type { ViewerId } from '#app/platform';

const WEEKLY_VISIT_REWARDS_QUERY = graphql(`
  query WeeklyVisitRewardsQuery($channelID: ID!) {
    channel(id: $channelID) {
      id
      self {
        id
        weeklyVisitRewards {
          daysVisitedThisWeek
          accumulatedWeeks
          hasEarnedWeeklyRewardThisWeek
          hasVisitedToday
          currentReward { tier channelPoints badge { id image4x: imageURL(size: QUADRUPLE) } }
          eventConfig {
            id
            daysRequiredPerWeek
            endDate
            weekResetDates
            rewardTiers { tier channelPoints badge { id image4x: imageURL(size: QUADRUPLE) } }
          }
        }
      }
    }
  }
`);

export interface WeeklyRewardTier {
  /** The reward's level, counted from 1. */
  tier: number;
  channelPoints: number;
  badgeImage: string | null;
}

export interface WeeklyRewardsData {
  visitCount: number;
  /** How many days the viewer must visit; always above 0. */
  daysRequired: number;
  hasEarnedThisWeek: boolean;
  accumulatedWeeks: number;
  currentTierIndex: number;
  currentBadgeImage: string | null;
  firstWeekResetDate: string | null;
  eventEndDate: string | null;
  tiers: WeeklyRewardTier[];
}

function selectWeeklyRewards(
  answer: DocumentType<typeof WEEKLY_VISIT_REWARDS_QUERY> | undefined,
): WeeklyRewardsData | null {
  const rewards = answer?.channel?.self?.weeklyVisitRewards;
  const event = rewards?.eventConfig;
  const daysRequired = event?.daysRequiredPerWeek ?? 0;
  if (!rewards || !event || daysRequired <= 0) return null;
  return {
    visitCount: rewards.daysVisitedThisWeek ?? 0,
    daysRequired,
    hasEarnedThisWeek: rewards.hasEarnedWeeklyRewardThisWeek === true,
    accumulatedWeeks: rewards.accumulatedWeeks ?? 0,
    currentTierIndex: Math.max(0, (rewards.currentReward?.tier ?? 1) - 1),
    currentBadgeImage: rewards.currentReward?.badge?.image4x || null,
    firstWeekResetDate: event.weekResetDates?.find(Boolean) ?? null,
    eventEndDate: event.endDate,
    tiers: (event.rewardTiers ?? [])
      .filter((level) => level !== null)
      .map(({ tier, channelPoints, badge }) => ({
        tier,
        channelPoints: channelPoints ?? 0,
        badgeImage: badge?.image4x || null,
      }))
      .sort((a, b) => a.tier - b.tier),
  };
}

/** The viewer's weekly rewards progress: null until it has loaded, and where the channel runs no event. */
export function useWeeklyRewardsData(
  channelId: string | undefined,
  viewerId: ViewerId,
  fetchPolicy?: 'cache-and-network',
) {
  const skip = !channelId || !viewerId;
  const query = useQuery(WEEKLY_VISIT_REWARDS_QUERY, {
    variables: { channelID: channelId ?? '' },
    fetchPolicy,
    skip,
  });
  return { weekly: skip ? null : selectWeeklyRewards(query.data), query };
}
