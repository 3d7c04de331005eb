export { trackPredictionImpression, trackPredictionSelect, trackPredictionSpend } from './predictions';
export {
  trackChannelPointsIconImpression,
  trackRewardImpression,
  trackSelectReward,
  trackSpendPoints,
  trackViewEarnScorecard,
  trackViewRewards,
} from './rewards';
export {
  type PredictionEvent,
  predictionStatusDetail,
  RewardTrackingType,
  RewardTrackingUIContext,
  toRewardTrackingType,
  ViewerType,
} from './vocabulary';
