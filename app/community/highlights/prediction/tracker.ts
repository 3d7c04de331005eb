import { clock } from '#app/platform';
import {
  ACTIVE_HIGHLIGHT_THRESHOLD_SECONDS,
  getPredictionEndMs,
  getRemainingSubmissionTime,
  isNewerPrediction,
  isPredictionOpen,
  isResolvedStatus,
  predictionKey,
  predictionStage,
  type ViewerPrediction,
} from '#app/pubsub';
import { createViewIds } from '../../kernel';
import {
  choosePrediction,
  isCanceledStatus,
  type PredictionPayload,
  withKnownDetails,
} from '../../predictions';
import {
  CommunityHighlightEventType,
  type HighlightAction,
  type HighlightDispatch,
  type HighlightDuration,
  lasting,
  pushHighlight,
  removeHighlight,
} from '../store';

/** How long a cancellation stays, and a result at the least. */
const MIN_ENDED_SECONDS = 15;

export const pushCommunityPredictionHighlight = (
  payload: PredictionPayload,
  viewId: string,
  lifetime?: HighlightDuration,
): HighlightAction =>
  pushHighlight(
    {
      type: CommunityHighlightEventType.CommunityPrediction,
      payload,
      stage: predictionStage(payload.status),
    },
    predictionKey(payload.predictionID),
    viewId,
    false,
    lifetime,
  );

export const removeCommunityPredictionHighlight = (predictionID: string): HighlightAction =>
  removeHighlight(predictionKey(predictionID));

/** Whether an open prediction has too little time left to be worth a card. */
const isClosing = (payload: PredictionPayload): boolean =>
  isPredictionOpen(payload.status) &&
  Boolean(payload.createdAt) &&
  payload.predictionWindowSeconds !== undefined &&
  getRemainingSubmissionTime(payload) < ACTIVE_HIGHLIGHT_THRESHOLD_SECONDS;

/** The lifetime, from now, of a result or a cancellation. An unfinished prediction has none. */
function endedLifetime(payload: PredictionPayload): HighlightDuration | undefined {
  const { status } = payload;
  if (!isResolvedStatus(status) && !isCanceledStatus(status)) return undefined;
  const shortest = lasting(MIN_ENDED_SECONDS);
  return { ...shortest, expiresAt: Math.max(getPredictionEndMs(status, payload) ?? 0, shortest.expiresAt) };
}

/** Keeps one prediction on the stack: from its start until it locks, and again with its result. */
export function createPredictionTracker(dispatch: HighlightDispatch) {
  const nextViewId = createViewIds();
  let displayed: PredictionPayload | null = null;
  let lifetime: HighlightDuration | undefined;
  let viewerUpdateMs = 0;

  function push(payload: PredictionPayload): void {
    displayed = payload;
    dispatch(pushCommunityPredictionHighlight(payload, nextViewId('prediction-view'), lifetime));
  }

  function show(payload: PredictionPayload): void {
    lifetime = endedLifetime(payload);
    push(payload);
  }

  function clear(predictionID: string): void {
    if (displayed?.predictionID === predictionID) displayed = null;
    dispatch(removeCommunityPredictionHighlight(predictionID));
  }

  /** Shows the query's prediction, unless one is displayed already. */
  function seed(payload: PredictionPayload): void {
    if (!displayed && payload.status !== 'LOCKED' && !isClosing(payload)) show(payload);
  }

  /** `cached` is the query's view of the same prediction: a returning result gets badges and stake from it. */
  function update(payload: PredictionPayload, cached?: PredictionPayload): void {
    if (payload.status === 'LOCKED') clear(payload.predictionID);
    else if (!isClosing(payload) && isNewerPrediction(payload, displayed)) {
      show(withKnownDetails(withKnownDetails(payload, displayed), cached));
    }
  }

  return {
    clear,
    seed,
    update,
    /** Brings the card in line with the service's answer after missed messages. */
    applyReread(predictions: readonly PredictionPayload[]): void {
      const held = displayed;
      const now = predictions.find(({ predictionID }) => predictionID === held?.predictionID);
      // An ended prediction keeps its card for its own time, also when the answer no longer lists it.
      if (held && isPredictionOpen(held.status)) now ? update(now) : clear(held.predictionID);
      const next = choosePrediction(predictions);
      if (next && next !== now) displayed ? update(next) : seed(next);
    },
    updateViewer({
      eventID,
      timestampMs,
      viewer,
    }: {
      eventID: string;
      timestampMs: number;
      viewer: ViewerPrediction;
    }): void {
      if (displayed?.predictionID !== eventID || (timestampMs !== 0 && timestampMs < viewerUpdateMs)) return;
      viewerUpdateMs = timestampMs;
      // A card that has left stays away.
      if (lifetime && lifetime.expiresAt <= clock().now()) return;
      push({ ...displayed, userPrediction: viewer });
    },
  };
}
