/*
 * Turns a prediction into a bar record, whose stage decides which of its times counts as its
 * creation.
 */
import { parseTime } from '#app/platform';
import { type PredictionRecord, predictionKey, predictionStage } from '#app/pubsub';
import type { EventsBarInput } from '../store';
import { commonFields, type EventsBarInputContext } from './context';

export function toPredictionInput(
  { predictionID, status, createdAt, endedAt, predictionWindowSeconds }: Omit<PredictionRecord, 'created'>,
  context: EventsBarInputContext,
  channelLogin?: string,
): EventsBarInput<'prediction'> {
  // In the result stage the entry dates from the prediction's end, otherwise from its start.
  const stage = predictionStage(status);
  // The countdown needs this start and a non-zero window; if either is missing it is null.
  const startTimeMs = parseTime(createdAt);
  return {
    ...commonFields(context),
    id: predictionKey(predictionID),
    type: 'prediction',
    payload: { predictionID, status, ...(channelLogin && { channelLogin }) },
    stage,
    createdAtMs: (stage === 'result' ? parseTime(endedAt) : startTimeMs) ?? undefined,
    countdown:
      startTimeMs && predictionWindowSeconds
        ? { startTimeMs, durationMs: predictionWindowSeconds * 1000 }
        : null,
  };
}
