import { clock, useDeadline, useKeyedState } from '#app/platform';
import { getSubmissionEndMs, isPredictionOpen, isResolvedStatus } from '#app/pubsub';
import { isCanceledStatus, type PredictionPayload } from './payload';

export type PredictionPhase = 'open' | 'locked' | 'resolved' | 'canceled';

/** A prediction's phase. It turns "locked" when the window passes, without waiting for the push that says so. */
export function usePredictionPhase(payload: PredictionPayload): PredictionPhase {
  const { status } = payload;
  const endMs = isPredictionOpen(status) ? getSubmissionEndMs(payload) : null;
  const [hasPassed, setHasPassed] = useKeyedState(endMs, endMs !== null && endMs <= clock().now());
  useDeadline(endMs, () => setHasPassed(true));
  if (isResolvedStatus(status)) return 'resolved';
  if (isCanceledStatus(status)) return 'canceled';
  return isPredictionOpen(status) && !hasPassed ? 'open' : 'locked';
}
