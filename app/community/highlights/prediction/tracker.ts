import {
  ACTIVE_HIGHLIGHT_THRESHOLD_SECONDS,
  getRemainingSubmissionTime,
  isNewerPrediction,
  isPredictionOpen,
  predictionKey,
  predictionStage,
  type ViewerPrediction,
} from '#app/pubsub';
import { createViewIds } from '../../kernel';
import { type PredictionPayload, withKnownDetails } from '../../predictions';
import {
  CommunityHighlightEventType,
  type HighlightAction,
  type HighlightDispatch,
  pushHighlight,
  removeHighlight,
} from '../store';

export const pushCommunityPredictionHighlight = (
  payload: PredictionPayload,
  viewId: string,
): HighlightAction =>
  pushHighlight(
    {
      type: CommunityHighlightEventType.CommunityPrediction,
      payload,
      stage: predictionStage(payload.status),
    },
    predictionKey(payload.predictionID),
    viewId,
  );

export const removeCommunityPredictionHighlight = (predictionID: string): HighlightAction =>
  removeHighlight(predictionKey(predictionID));

/** Whether an open prediction has too little time left to be worth a card. */
const isClosing = (payload: PredictionPayload): boolean =>
  isPredictionOpen(payload.status) &&
  Boolean(payload.createdAt) &&
  payload.predictionWindowSeconds !== undefined &&
  getRemainingSubmissionTime(payload) < ACTIVE_HIGHLIGHT_THRESHOLD_SECONDS;

/** Keeps one prediction on the stack: from its start until it locks, and again with its result. */
export function createPredictionTracker(dispatch: HighlightDispatch) {
  const nextViewId = createViewIds();
  let displayed: PredictionPayload | null = null;
  let viewerUpdateMs = 0;

  function push(payload: PredictionPayload): void {
    displayed = payload;
    dispatch(pushCommunityPredictionHighlight(payload, nextViewId('prediction-view')));
  }

  function clear(predictionID: string): void {
    if (displayed?.predictionID === predictionID) displayed = null;
    dispatch(removeCommunityPredictionHighlight(predictionID));
  }

  return {
    clear,
    /** Shows the query's prediction, unless one is displayed already. */
    seed(payload: PredictionPayload): void {
      if (!displayed && payload.status !== 'LOCKED' && !isClosing(payload)) push(payload);
    },
    /** `cached` is the query's view of the same prediction: a returning result gets badges and stake from it. */
    update(payload: PredictionPayload, cached?: PredictionPayload): void {
      if (payload.status === 'LOCKED') clear(payload.predictionID);
      else if (!isClosing(payload) && isNewerPrediction(payload, displayed)) {
        push(withKnownDetails(withKnownDetails(payload, displayed), cached));
      }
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
      push({ ...displayed, userPrediction: viewer });
    },
  };
}
