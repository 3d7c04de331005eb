import type { PredictionRecord } from '#app/pubsub';
import { createKeyedMap, useKeyedValue } from './keyed-map';

// Predictions that exist only in the app, for the developer tools. Stakes in them stay on the device.
const predictions = createKeyedMap<PredictionRecord>();

export const putSyntheticPrediction = (prediction: PredictionRecord): void =>
  predictions.set(prediction.predictionID, prediction);

/** Changes some fields of a synthetic prediction, and keeps the viewer's stake. */
export function updateSyntheticPrediction(predictionID: string, change: Partial<PredictionRecord>): void {
  const prediction = predictions.get(predictionID);
  if (prediction) putSyntheticPrediction({ ...prediction, ...change });
}

/** Adds the viewer's stake to a synthetic prediction, at no cost. Returns false for a real prediction. */
export function stakeOnSyntheticPrediction(predictionID: string, outcomeID: string, points: number): boolean {
  const prediction = predictions.get(predictionID);
  if (!prediction) return false;
  const { outcomes, userPrediction: before } = prediction;
  putSyntheticPrediction({
    ...prediction,
    outcomes: outcomes.map((outcome) =>
      outcome.id === outcomeID
        ? {
            ...outcome,
            totalPoints: outcome.totalPoints + points,
            totalUsers: outcome.totalUsers + (before ? 0 : 1),
          }
        : outcome,
    ),
    userPrediction: {
      outcomeID,
      points: (before?.points ?? 0) + points,
      pointsWon: null,
      isResultAcknowledged: false,
    },
  });
  return true;
}

export const useSyntheticPrediction = (predictionID: string | undefined) =>
  useKeyedValue(predictions, predictionID ?? '');
