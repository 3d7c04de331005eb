/*
 * Holds the event names and property builders that reward and prediction tracking have in common.
 * The selection and spending builders both extend the view properties, so each event can be tied
 * to the list opening in which it happened. The builders only map fields and send nothing.
 */
import { type PredictionEvent, predictionStatusDetail, RewardTrackingType } from './vocabulary';

export const IMPRESSION_EVENT = 'channel_points_client_reward_impression';
export const SELECT_EVENT = 'channel_points_client_select_reward';
export const SPEND_EVENT = 'channel_points_client_spend_points';

/** One opening of a channel's reward list. */
export interface RewardsView {
  channelID: string;
  channelLogin: string;
  viewTrackingID: string;
}

export interface Selection extends RewardsView {
  isModerator: boolean;
  isUserEligible: boolean;
  transactionID: string;
  /** The viewer's points; infinite for the broadcaster. */
  userBalance: number;
}

export interface Spending extends RewardsView {
  isMaxContribution: boolean;
  transactionID: string;
}

export const viewProperties = ({ channelID, channelLogin, viewTrackingID }: RewardsView) => ({
  channel_id: channelID,
  channel_login: channelLogin,
  view_uuid: viewTrackingID,
});

/**
 * An infinite balance is sent as null, because JSON has no way to write infinity. A balance of 0
 * stays 0.
 */
export const selectionProperties = (selection: Selection) => ({
  ...viewProperties(selection),
  is_channel_moderator: selection.isModerator,
  is_eligible: selection.isUserEligible,
  transaction_uuid: selection.transactionID,
  user_points_balance: Number.isFinite(selection.userBalance) ? selection.userBalance : null,
});

export const spendingProperties = (spending: Spending) => ({
  ...viewProperties(spending),
  contributed_max: spending.isMaxContribution,
  transaction_uuid: spending.transactionID,
});

/**
 * Only an active prediction is available. A locked one gives is_available false with the detail
 * 'submission_closed'.
 */
export const predictionProperties = ({ id, status }: Pick<PredictionEvent, 'id' | 'status'>) => ({
  is_available: status === 'ACTIVE',
  reward_id: id,
  reward_type: RewardTrackingType.Prediction,
  reward_type_detail: predictionStatusDetail(status),
});
