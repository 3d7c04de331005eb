import { useQuery } from '@apollo/client/react';
import { useEffect } from 'react';
import { useLatestRef, usePlatformOrNull } from '#app/platform';
import type { FactReader } from '#app/pubsub';
import { useMaybeTheatreSelector } from '#app/theatre-session';
import { useFetchSupplementary } from '../../kernel';
import { present } from '../model';
import {
  GET_ONGOING_ZELVANE_QUERY,
  type OngoingZelvaneResponse,
  zelvaneRootUnavailableReason,
} from './query';

const AVAILABILITY = { name: 'ZelvaneRoot', category: 'commerce', feature: 'zelvane' };

/** Runs the ongoing query, and reports once whether it worked. */
export function useOngoingZelvane(
  channelID: string,
  channelLogin: string,
  onResponse: (response: OngoingZelvaneResponse) => void,
): FactReader['query'] {
  const skip = !useFetchSupplementary() || channelID === '';
  // A cached train may have ended long ago.
  const { data, loading, error, refetch } = useQuery(GET_ONGOING_ZELVANE_QUERY, {
    variables: { channelID },
    fetchPolicy: 'no-cache',
    skip,
  });

  const latest = useLatestRef(onResponse);
  // Follows `loading` too: a response that equals the last one still says that no train runs.
  useEffect(() => {
    if (data && !loading && !error) latest.current(data);
  }, [data, loading, error, latest]);

  const analytics = usePlatformOrNull()?.analytics;
  const claim = useMaybeTheatreSelector((state) => state.claimAvailabilityReport, null);
  useEffect(() => {
    if (!analytics || skip || loading || !claim?.(AVAILABILITY.name, channelID)) return;
    const reason = zelvaneRootUnavailableReason(channelLogin, data);
    analytics.trackAvailability({ ...AVAILABILITY, is_available: !reason, ...present({ reason }) });
  }, [analytics, claim, skip, loading, channelID, channelLogin, data]);

  return { loading, error, refetch: skip ? async () => ({}) : refetch };
}
