import { parseTimeOrZero } from '#app/platform';
import {
  isPredictionOpen,
  isResolvedStatus,
  type MaybePredictionsAnswer,
  shouldShowResolvedHighlight,
  toRecentPredictions,
} from '#app/pubsub';
import { activePredictionToPayload, type PredictionPayload, toViewerPrediction } from './payload';

const createdMs = ({ createdAt }: PredictionPayload) => parseTimeOrZero(createdAt);

/** Every prediction of a response with the viewer's stake on it, the latest first. */
export function selectPredictions(answer: MaybePredictionsAnswer): PredictionPayload[] {
  const channel = answer?.user?.channel;
  const recent = toRecentPredictions(channel?.self?.recentPredictions);
  return [
    ...(channel?.activePredictionEvents ?? []),
    ...(channel?.lockedPredictionEvents ?? []),
    ...(channel?.resolvedPredictionEvents?.edges ?? []).map(({ node }) => node),
  ]
    .flatMap((node) => {
      const payload = activePredictionToPayload(node);
      if (!payload) return [];
      const userPrediction = toViewerPrediction(payload.predictionID, recent);
      return userPrediction ? { ...payload, userPrediction } : payload;
    })
    .sort((a, b) => createdMs(b) - createdMs(a));
}

/**
 * The prediction to show: an open one, else a locked one, else a recent result. It goes by status, because pushes
 * leave an ended event in the response's active list.
 */
export const choosePrediction = (predictions: readonly PredictionPayload[]): PredictionPayload | undefined =>
  predictions.find(({ status }) => isPredictionOpen(status)) ??
  predictions.find(({ status }) => status === 'LOCKED') ??
  predictions.find((each) => isResolvedStatus(each.status) && shouldShowResolvedHighlight(each));

/** A status as the analytics events' `reward_type_detail`. A cancellation has none. */
export function predictionTypeDetail(status: string): string {
  if (isPredictionOpen(status)) return 'active';
  if (status === 'LOCKED') return 'submission_closed';
  return isResolvedStatus(status) ? 'resolved' : '';
}
