/*
 * Reports predictions that are shown, selected or spent on in the reward list. The events have the
 * same names as those for other rewards, and reward_type tells them apart. Each function takes out
 * the fields that it handles itself and passes the rest to a shared builder, which produces the
 * common properties.
 */
import { pageTracking } from '#web/platform';
import {
  IMPRESSION_EVENT,
  predictionProperties,
  type RewardsView,
  SELECT_EVENT,
  type Selection,
  SPEND_EVENT,
  type Spending,
  selectionProperties,
  spendingProperties,
  viewProperties,
} from './shared';
import { type PredictionEvent, RewardTrackingType } from './vocabulary';

interface PredictionImpression extends RewardsView {
  prediction: PredictionEvent;
  position: number;
}

export function trackPredictionImpression({ prediction, position, ...view }: PredictionImpression): void {
  pageTracking.track(IMPRESSION_EVENT, {
    ...viewProperties(view),
    ...predictionProperties(prediction),
    content_update_enabled: false,
    position,
  });
}

interface PredictionSelection extends Selection {
  prediction: PredictionEvent;
  /**
   * Only two values matter here. Null or any other text leaves both region-lock flags false.
   */
  userRestriction: string | null;
}

/**
 * The two lock flags exclude each other, because they compare the same text with different values.
 */
export function trackPredictionSelect({
  prediction,
  userRestriction,
  ...selection
}: PredictionSelection): void {
  pageTracking.track(SELECT_EVENT, {
    ...selectionProperties(selection),
    ...predictionProperties(prediction),
    content_update_enabled: false,
    is_prediction_category_region_locked: userRestriction === 'CATEGORY_REGION_LOCKED',
    is_prediction_region_locked: userRestriction === 'REGION_LOCKED',
  });
}

interface PredictionSpending extends Spending {
  event: PredictionEvent;
  pointsSpent: number;
  /**
   * Comes from the caller and is sent as it is. The impression and selection events derive this
   * detail from the prediction's status instead.
   */
  rewardTypeDetail: string;
}

export function trackPredictionSpend({
  event,
  pointsSpent,
  rewardTypeDetail,
  ...spending
}: PredictionSpending): void {
  pageTracking.__track_SSRMigrationFixme(SPEND_EVENT, {
    ...spendingProperties(spending),
    points_spent: pointsSpent,
    reward_id: event.id,
    reward_type: RewardTrackingType.Prediction,
    reward_type_detail: rewardTypeDetail,
  });
}
