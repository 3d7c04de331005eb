import type { ChannelPollEvent, PredictionRecord } from '#app/pubsub';
import { createKeyedMap, useKeyedValue } from '../../kernel';

// Polls and predictions that exist only in the app, for the developer tools. Their sheets never query the service.
const polls = createKeyedMap<ChannelPollEvent>();
const predictions = createKeyedMap<PredictionRecord>();

export const putSyntheticPoll = (poll: ChannelPollEvent): void => polls.set(poll.pollID, poll);

export const putSyntheticPrediction = (prediction: PredictionRecord): void =>
  predictions.set(prediction.predictionID, prediction);

export const useSyntheticPoll = (pollID: string | undefined) => useKeyedValue(polls, pollID ?? '');

export const useSyntheticPrediction = (predictionID: string | undefined) =>
  useKeyedValue(predictions, predictionID ?? '');
