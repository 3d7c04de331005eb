import type { RecentPrediction } from '#app/pubsub';
import {
  type PredictionEventNode,
  type PredictionOutcome,
  type PredictionRecord,
  predictionFromEventNode,
  type ViewerPrediction,
} from '#app/pubsub';

export interface PayloadOutcome extends PredictionOutcome {
  color: 'BLUE' | 'PINK';
}

/** One prediction as the cards, the tray and the checkout read it. */
export interface PredictionPayload extends Omit<PredictionRecord, 'created' | 'outcomes'> {
  outcomes: PayloadOutcome[];
  /** This field and those below are set by whoever publishes the payload. */
  channelID?: string;
  channelLogin?: string;
  pointsImageURL?: string;
}

export function predictionToPayload(record: PredictionRecord): PredictionPayload {
  const { predictionID, title, status, winningOutcomeID, createdAt, endedAt } = record;
  const { predictionWindowSeconds, userPrediction } = record;
  return {
    predictionID,
    title,
    status,
    outcomes: record.outcomes.map(({ color, badge, topPredictors, ...outcome }) => ({
      ...outcome,
      color: color === 'PINK' ? 'PINK' : 'BLUE',
      ...(badge && { badge }),
      ...(topPredictors && { topPredictors }),
    })),
    ...(winningOutcomeID && { winningOutcomeID }),
    ...(createdAt && { createdAt }),
    ...(endedAt && { endedAt }),
    ...(typeof predictionWindowSeconds === 'number' && { predictionWindowSeconds }),
    ...(userPrediction && { userPrediction }),
  };
}

export function activePredictionToPayload(
  node: PredictionEventNode | null | undefined,
): PredictionPayload | null {
  const record = predictionFromEventNode(node);
  return record && predictionToPayload(record);
}

export function toViewerPrediction(
  eventId: string,
  recentPredictions: readonly RecentPrediction[],
): ViewerPrediction | undefined {
  const entry = recentPredictions.find(({ event }) => event?.id === eventId);
  return (
    entry && {
      outcomeID: entry.outcome?.id ?? null,
      points: entry.points ?? 0,
      pointsWon: entry.pointsWon ?? null,
      isResultAcknowledged: entry.isResultAcknowledged ?? null,
    }
  );
}

/** Completes a payload with the badges and the viewer's stake of another view of the same prediction. */
export function withKnownDetails(
  payload: PredictionPayload,
  known: PredictionPayload | null | undefined,
): PredictionPayload {
  if (known?.predictionID !== payload.predictionID) return payload;
  const userPrediction = payload.userPrediction ?? known.userPrediction;
  const outcomes = payload.outcomes.map((outcome) => {
    const badge = known.outcomes.find(({ id }) => id === outcome.id)?.badge;
    return badge && !outcome.badge ? { ...outcome, badge } : outcome;
  });
  return { ...payload, outcomes, ...(userPrediction && { userPrediction }) };
}

export const isCanceledStatus = (status: string): boolean =>
  status === 'CANCELED' || status === 'CANCEL_PENDING';

/** The winning outcome's id, once the result is final. */
export const confirmedWinnerID = ({ status, winningOutcomeID }: PredictionPayload): string | undefined =>
  status === 'RESOLVED' ? winningOutcomeID : undefined;

/** An outcome's colour. The deeper shade, for `isBright` false, carries white text. */
export function getOutcomeColorCode(color: string, isBright = true): string {
  if (color === 'BLUE') return isBright ? '#387AFF' : '#1F69FF';
  return isBright ? '#F5009B' : '#E0008E';
}
