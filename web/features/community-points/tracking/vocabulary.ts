/*
 * Defines the terms that channel-points tracking uses for places, viewers and reward types, and
 * translates API records into them. The translation looks at a record's __typename and, for
 * automatic and custom rewards, at how it is priced. Prediction statuses go through a separate
 * lookup table.
 */
import type { ValueOf } from '#web/core-ui/theme';
import type { Reward } from '../core';

export const RewardTrackingUIContext = {
  RewardSelectionPane: 'reward_selection_pane',
  CreatorsSettings: 'creators_settings',
  CustomRewardModal: 'custom_reward_modal',
  AutomaticRewardModal: 'automatic_reward_modal',
} as const;
export type RewardTrackingUIContext = ValueOf<typeof RewardTrackingUIContext>;

export const ViewerType = { Viewer: 'viewer', Moderator: 'moderator', Broadcaster: 'broadcaster' } as const;
export type ViewerType = ValueOf<typeof ViewerType>;

/** The values are those of the app's own channel-points events. */
export const RewardTrackingType = {
  Prediction: 'prediction',
  CommunityChallenge: 'CommunityChallenge',
  DefaultPowerUps: 'default_power_ups',
  Automatic: 'automatic',
  CustomPowerUps: 'custom_power_ups',
  Custom: 'custom',
} as const;
export type RewardTrackingType = ValueOf<typeof RewardTrackingType>;

/**
 * Declares just the fields that tracking reads, so a fuller prediction record fits as well.
 */
export interface PredictionEvent {
  __typename: 'PredictionEvent';
  id: string;
  status: string;
}

export function toRewardTrackingType(record: Reward | PredictionEvent): RewardTrackingType {
  switch (record.__typename) {
    case 'CommunityPointsCommunityGoal':
      return RewardTrackingType.CommunityChallenge;
    case 'PredictionEvent':
      return RewardTrackingType.Prediction;
    case 'CommunityPointsAutomaticReward':
      // Pricing splits one record type in two: an automatic reward priced in 'ZIBS' is reported as
      // 'default_power_ups', with any other pricing as 'automatic'.
      return record.pricingType === 'ZIBS'
        ? RewardTrackingType.DefaultPowerUps
        : RewardTrackingType.Automatic;
    case 'CommunityPointsCustomReward':
      return record.pricingType === 'ZIBS' ? RewardTrackingType.CustomPowerUps : RewardTrackingType.Custom;
    // A type name that isn't listed is reported as a custom reward instead of failing.
    default:
      return RewardTrackingType.Custom;
  }
}

/**
 * A pending status is reported like its final one, so CANCEL_PENDING and CANCELED both give
 * 'canceled'.
 */
const STATUS_DETAILS = new Map([
  ['ACTIVE', 'active'],
  ['CANCELED', 'canceled'],
  ['CANCEL_PENDING', 'canceled'],
  ['LOCKED', 'submission_closed'],
  ['RESOLVED', 'resolved'],
  ['RESOLVE_PENDING', 'resolved'],
]);

/**
 * An unlisted status gives an empty text, not an error.
 */
export const predictionStatusDetail = (status: string): string => STATUS_DETAILS.get(status) ?? '';
