import type { ApolloCache } from '@apollo/client';
import { useApolloClient } from '@apollo/client/react';
import { useState } from 'react';
import { graphql } from '#app/graphql';
import type { ViewerId } from '#app/platform';
import {
  communityPrediction,
  type FactReader,
  GET_ACTIVE_PREDICTION_QUERY,
  type MaybePredictionsAnswer,
  type PredictionEventMessage,
  type PredictionsAnswer,
  predictionsUser,
  usePushedFact,
} from '#app/pubsub';
import { foldPredictionEventIntoQuery, foldViewerPredictionIntoQuery } from './folds';

const PREDICTOR_NAME_FRAGMENT = graphql(`
  fragment PredictorName on User { displayName }
`);

/** Fills in missing predictors' names from the cache: an empty one would overwrite that user's name everywhere. */
function withKnownNames(cache: ApolloCache, message: PredictionEventMessage): PredictionEventMessage {
  const nameOf = (id: string) =>
    cache.readFragment({ id: cache.identify({ __typename: 'User', id }), fragment: PREDICTOR_NAME_FRAGMENT })
      ?.displayName ?? undefined;
  const outcomes = message.outcomes.map((outcome) => ({
    ...outcome,
    topPredictors: outcome.topPredictors.map((predictor) =>
      predictor.displayName ? predictor : { ...predictor, displayName: nameOf(predictor.userID) },
    ),
  }));
  return { ...message, outcomes };
}

/**
 * Keeps a channel's cached predictions current from push messages. Several mounts for one channel do no harm. Returns a
 * function that reads them again.
 */
export function usePredictionLiveFold(
  channelId: string | undefined,
  userId: ViewerId,
  query: FactReader['query'],
): () => void {
  const { cache } = useApolloClient();
  const [latestUpdateMs] = useState(() => new Map<string, number>());

  const options = { query: GET_ACTIVE_PREDICTION_QUERY, variables: { channelID: channelId ?? '' } };

  function apply(fold: (answer: MaybePredictionsAnswer) => PredictionsAnswer | null): void {
    if (!channelId) return;
    const data = fold(cache.readQuery(options));
    if (data) cache.writeQuery({ ...options, data });
  }

  const reader: FactReader = { query, newStreamOf: channelId };
  const rereadEvents = usePushedFact(communityPrediction(channelId), {
    ...reader,
    fold(message) {
      const sentMs = message.type === 'event-updated' && Date.parse(message.timestamp ?? '');
      if (sentMs) {
        if (sentMs < (latestUpdateMs.get(message.id) ?? 0)) return;
        latestUpdateMs.set(message.id, sentMs);
      }
      apply((answer) => foldPredictionEventIntoQuery(answer, withKnownNames(cache, message)));
    },
  });
  const rereadStakes = usePushedFact(predictionsUser(userId), {
    ...reader,
    fold: (message) => apply((answer) => foldViewerPredictionIntoQuery(answer, message)),
  });
  return () => {
    rereadEvents();
    rereadStakes();
  };
}
