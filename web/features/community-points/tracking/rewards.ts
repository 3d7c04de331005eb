/*
 * Reports what viewers do with channel points: seeing the icon, opening the reward list, and
 * seeing, selecting or buying a reward. Small helpers work out a reward's cost, availability and
 * type, so that the selection and spending events agree on them. The common view, selection and
 * spending properties come from the shared builders. Predictions pass through here only as
 * impressions.
 */
import { pageTracking } from '#web/platform';
import { type Reward, rewardPointsCost } from '../core';
import {
  IMPRESSION_EVENT,
  predictionProperties,
  SELECT_EVENT,
  type Selection,
  SPEND_EVENT,
  type Spending,
  selectionProperties,
  spendingProperties,
  viewProperties,
} from './shared';
import {
  type PredictionEvent,
  type RewardTrackingUIContext,
  toRewardTrackingType,
  type ViewerType,
} from './vocabulary';

/**
 * The comparison also narrows the type, which is what lets the helpers below read goal fields such
 * as smallContribution.
 */
const isGoal = (reward: Reward) => reward.__typename === 'CommunityPointsCommunityGoal';

/** A reward's cost in points, also if it is priced in Zibs. */
const costOf = (reward: Reward) => (isGoal(reward) ? reward.smallContribution : rewardPointsCost(reward));

/**
 * Automatic rewards count as available without a check. For the others, only an explicit false
 * means out of stock, so a null stock value passes. A paused custom reward is unavailable, but a
 * goal has no pause check.
 */
function isAvailable(reward: Reward): boolean {
  if (reward.__typename === 'CommunityPointsAutomaticReward') return true;
  return reward.isInStock !== false && (isGoal(reward) || !reward.isPaused);
}

/**
 * The detail is the number of points contributed so far for a goal, and null for any other reward.
 */
const rewardProperties = (reward: Reward) => ({
  reward_id: reward.id,
  reward_type: toRewardTrackingType(reward),
  reward_type_detail: isGoal(reward) ? reward.pointsContributed : null,
});

export function trackViewEarnScorecard(
  uiContext: RewardTrackingUIContext,
  viewerType: ViewerType,
  channelID: string,
  channelLogin: string,
): void {
  pageTracking.track('channel_points_view_earn_scorecard', {
    ui_context: uiContext,
    viewer_type: viewerType,
    channel_id: channelID,
    channel_login: channelLogin,
  });
}

export function trackChannelPointsIconImpression(
  userID: string | null,
  channelLogin: string,
  channelID: string,
  contentUpdateEnabled: boolean,
): void {
  pageTracking.track('channel_points_client_icon_impression', {
    user_id: userID,
    channel_login: channelLogin,
    channel_id: channelID,
    content_update_enabled: contentUpdateEnabled,
  });
}

export function trackViewRewards(
  channelLogin: string,
  channelID: string,
  viewTrackingID: string,
  contentUpdateEnabled: boolean,
): void {
  pageTracking.track('channel_points_client_view_rewards', {
    ...viewProperties({ channelID, channelLogin, viewTrackingID }),
    content_update_enabled: contentUpdateEnabled,
  });
}

/**
 * Accepts predictions too, and __typename decides which builder runs. For a plain reward,
 * is_available is sent as null rather than worked out; the selection event is the one that reports
 * it.
 */
export function trackRewardImpression(
  channelLogin: string,
  channelID: string,
  contentUpdateEnabled: boolean,
  position: number,
  record: Reward | PredictionEvent,
  viewTrackingID: string,
): void {
  pageTracking.__track_SSRMigrationFixme(IMPRESSION_EVENT, {
    ...viewProperties({ channelID, channelLogin, viewTrackingID }),
    ...(record.__typename === 'PredictionEvent'
      ? predictionProperties(record)
      : { ...rewardProperties(record), is_available: null }),
    content_update_enabled: contentUpdateEnabled,
    position,
  });
}

interface RewardSelection extends Selection {
  reward: Reward;
  contentUpdateEnabled: boolean;
}

/**
 * For a goal, reward_cost is its small contribution, not the total that the goal needs.
 */
export function trackSelectReward({ reward, contentUpdateEnabled, ...selection }: RewardSelection): void {
  pageTracking.__track_SSRMigrationFixme(SELECT_EVENT, {
    ...selectionProperties(selection),
    ...rewardProperties(reward),
    is_available: isAvailable(reward),
    reward_cost: costOf(reward),
    content_update_enabled: contentUpdateEnabled,
  });
}

interface RewardSpending extends Spending {
  reward: Reward;
  /** The points that the viewer spent; the reward's cost by default. */
  pointsSpent?: number;
  /**
   * Zero and empty text count as missing here, and the reward's own detail is used.
   */
  rewardTypeDetail?: string | number;
}

export function trackSpendPoints({
  reward,
  pointsSpent,
  rewardTypeDetail,
  ...spending
}: RewardSpending): void {
  const properties = rewardProperties(reward);
  // The order matters: reward_type_detail must follow the spread properties to replace theirs. The
  // two fallbacks differ. A pointsSpent of 0 is kept, but a rewardTypeDetail of 0 for a goal with
  // 1200 points contributed is sent as 1200.
  pageTracking.__track_SSRMigrationFixme(SPEND_EVENT, {
    ...spendingProperties(spending),
    ...properties,
    points_spent: pointsSpent ?? costOf(reward),
    reward_type_detail: rewardTypeDetail || properties.reward_type_detail,
  });
}
