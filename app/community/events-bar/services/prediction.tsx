/*
 * Takes prediction records from push messages, the first query and rereads, and lets the status of
 * each accepted record choose what happens to its entry. Open ones are pushed, resolved ones go to
 * the shared results helper, and the rest are removed. The last accepted record is the yardstick
 * for newness, so the handler must store it before acting.
 */
import { useRef } from 'react';
import { useIntl } from 'react-intl';
import { defineMessages } from '#app/components';
import {
  GET_ACTIVE_PREDICTION_QUERY,
  isNewerPrediction,
  isPredictionOpen,
  isResolvedStatus,
  outcomePercentage,
  type PredictionRecord,
  PredictionService,
  type PredictionsAnswer,
  predictionKey,
} from '#app/pubsub';
import { choosePrediction, selectPredictions } from '../../predictions';
import { toPredictionInput } from '../inputs';
import { type PushOptions, pushEvent, useEventsBarDispatch } from '../store';
import { type EventServiceProps, inputContext } from './service';
import { useBootstrapSeed } from './use-bootstrap-seed';
import { useResults } from './use-results';

const messages = defineMessages({
  open: { id: 'EventsBar.predictionAnnouncement', defaultMessage: 'New Prediction!' },
  resolved: { id: 'EventsBar.predictionResultAnnouncement', defaultMessage: 'Prediction results are in!' },
});

/** Keeps a prediction in the bar from its start until it locks, and again with its result. */
export function PredictionEventService({
  channelId,
  channelLogin,
  currentUserID,
  isLive,
}: EventServiceProps) {
  const { formatMessage } = useIntl();
  const dispatch = useEventsBarDispatch();
  const results = useResults();
  const last = useRef<PredictionRecord>(undefined);

  function onPredictionUpdate(prediction: PredictionRecord, options?: PushOptions): void {
    // Records that arrive late or twice stop here, whichever source they come from.
    if (!isNewerPrediction(prediction, last.current)) return;
    last.current = prediction;
    const { predictionID, status, title, outcomes, winningOutcomeID } = prediction;
    if (isPredictionOpen(status)) {
      const context = inputContext(channelId, formatMessage(messages.open), title);
      const input = toPredictionInput(prediction, context, channelLogin);
      // Callers that pass options decide for themselves; a push message counts as seeded unless
      // the prediction was just created.
      dispatch(pushEvent(input, options ?? { seeded: !prediction.created }));
    } else if (isResolvedStatus(status)) {
      // If the winning id matches no outcome, the entry falls back to the prediction's title.
      // Otherwise the percentage is the winner's share among the outcomes.
      const winner = outcomes.find(({ id }) => id === winningOutcomeID);
      const text = winner ? results.winnerText(winner.title, outcomePercentage(winner, outcomes)) : title;
      const context = inputContext(channelId, formatMessage(messages.resolved), text);
      results.show(toPredictionInput(prediction, context, channelLogin), options);
    } else {
      // Locked or cancelled: there is nothing to stake on, and no result.
      results.remove(predictionKey(predictionID));
    }
  }

  // Brings the entry up to date after messages may have been missed: first the held prediction in
  // its present form, then the one the answer favours.
  function onReread(answer: PredictionsAnswer): void {
    const held = last.current;
    const predictions = selectPredictions(answer);
    const now = predictions.find(({ predictionID }) => predictionID === held?.predictionID);
    // A result stays for its own time, also when the answer no longer lists it.
    if (held && !now && isPredictionOpen(held.status)) results.remove(predictionKey(held.predictionID));
    // The set drops the second pass when both are the same object, and the check inside skips the
    // held one if it was not found. Marking the copies as not created keeps a prediction that was
    // merely read from counting as a new one.
    for (const prediction of new Set([now, choosePrediction(predictions)]))
      if (prediction) onPredictionUpdate({ ...prediction, created: false }, { seeded: true });
  }

  useBootstrapSeed({
    query: GET_ACTIVE_PREDICTION_QUERY,
    channelId,
    isLive,
    toEvent: (data) => choosePrediction(selectPredictions(data)),
    // The query finds a prediction that is already running, so it is not passed on as newly
    // created.
    seed: (prediction, options) => onPredictionUpdate({ ...prediction, created: false }, options),
  });

  return (
    <PredictionService
      channelId={channelId}
      currentUserID={currentUserID}
      onPredictionUpdate={onPredictionUpdate}
      onReread={onReread}
    />
  );
}
