export { useChannelPredictions } from './channel-predictions';
export { foldPredictionEventIntoQuery, foldViewerPredictionIntoQuery } from './folds';
export { usePredictionLiveFold } from './live-fold';
export {
  activePredictionToPayload,
  confirmedWinnerID,
  getOutcomeColorCode,
  isCanceledStatus,
  type PayloadOutcome,
  type PredictionPayload,
  predictionToPayload,
  toViewerPrediction,
  withKnownDetails,
} from './payload';
export { type PredictionPhase, usePredictionPhase } from './phase';
export { choosePrediction, predictionTypeDetail, selectPredictions } from './selectors';
