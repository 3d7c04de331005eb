import { useQuery } from '@apollo/client/react';
import { useMemo } from 'react';
import { GET_ACTIVE_PREDICTION_QUERY, getPredictionPointsImageURL } from '#app/pubsub';
import { useChannel } from '#app/theatre-session';
import { usePredictionLiveFold } from './live-fold';
import { selectPredictions } from './selectors';

interface Options {
  fetchPolicy?: 'cache-first' | 'cache-and-network';
  skip?: boolean;
}

/** A channel's predictions, the latest first, kept current by push messages. */
export function useChannelPredictions(
  channelId: string | undefined,
  { fetchPolicy = 'cache-and-network', skip = false }: Options = {},
) {
  const isSkipped = skip || !channelId;
  const query = useQuery(GET_ACTIVE_PREDICTION_QUERY, {
    variables: { channelID: channelId ?? '' },
    fetchPolicy,
    skip: isSkipped,
  });
  const { data, loading, error, refetch } = query;
  const { viewer } = useChannel();
  const reread = usePredictionLiveFold(
    isSkipped ? undefined : channelId,
    isSkipped ? undefined : viewer.id,
    query,
  );
  const predictions = useMemo(() => selectPredictions(data), [data]);
  const pointsImageURL = getPredictionPointsImageURL(data);
  return {
    data,
    predictions,
    pointsImageURL,
    hasAnswered: data !== undefined,
    loading,
    error,
    refetch,
    reread,
  };
}
