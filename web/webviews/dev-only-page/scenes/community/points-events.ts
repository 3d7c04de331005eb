/*
 * Fires one fixed run of channel points tracking calls, built from the given channel and points
 * context and the viewer in the page store. Three objects are layered by spreading: the view
 * fields, then the spending fields, then the selection fields, so that related events carry the
 * same identifiers.
 */
import { newGuid } from '#app/platform';
import type { ChannelPointsContextValue } from '#web/features/community-points';
import {
  type PredictionEvent,
  RewardTrackingUIContext,
  trackChannelPointsIconImpression,
  trackPredictionImpression,
  trackPredictionSelect,
  trackPredictionSpend,
  trackRewardImpression,
  trackSelectReward,
  trackSpendPoints,
  trackViewEarnScorecard,
  trackViewRewards,
  ViewerType,
} from '#web/features/community-points/tracking';
import { pageStore } from '#web/platform';
import type { SceneChannel } from '../../scene';

const prediction: PredictionEvent = {
  __typename: 'PredictionEvent',
  id: 'example-prediction',
  status: 'ACTIVE',
};

/** Sends what a visit to the reward list would: a look, a choice and a payment, for a reward and a prediction. */
export function sendPointsEvents({ id, login }: SceneChannel, points: ChannelPointsContextValue): void {
  // Takes the first value in the map's key order. An empty map throws here, before the first
  // event, so a run is never half sent for lack of a reward.
  const [reward] = Object.values(points.rewardMap);
  if (!reward) throw new Error('The channel has no rewards');
  const view = { channelID: id, channelLogin: login, viewTrackingID: newGuid() };
  // Both GUIDs are made once per call: the reward and prediction events share them, and the next
  // call gets new ones.
  const spending = { ...view, transactionID: newGuid(), isMaxContribution: false };
  const selection = {
    ...spending,
    isModerator: points.isCurrentUserModerator,
    isUserEligible: true,
    userBalance: points.balance,
  };

  // The store is read at call time, outside React, and a missing user is passed as null.
  trackChannelPointsIconImpression(pageStore.getState().currentUser?.id ?? null, login, id, false);
  trackViewEarnScorecard(RewardTrackingUIContext.RewardSelectionPane, ViewerType.Viewer, id, login);
  trackViewRewards(login, id, view.viewTrackingID, false);
  trackRewardImpression(login, id, false, 0, reward, view.viewTrackingID);
  trackSelectReward({ ...selection, reward, contentUpdateEnabled: false });
  trackSpendPoints({ ...spending, reward });
  trackPredictionImpression({ ...view, prediction, position: 1 });
  trackPredictionSelect({ ...selection, prediction, userRestriction: null });
  trackPredictionSpend({
    ...spending,
    event: prediction,
    pointsSpent: 10,
    rewardTypeDetail: 'first_outcome',
  });
}
