import { useEffect } from 'react';
import { type AvailabilityRecord, useLatestRef, usePlatformOrNull } from '#app/platform';
import { useMaybeTheatreStoreApi } from './store';

/** Reports a feature's availability as soon as it is known, once per channel and theatre. Silent outside a theatre. */
export function useAvailabilityReport(
  channelId: string | undefined,
  isKnown: boolean,
  record: AvailabilityRecord,
): void {
  const analytics = usePlatformOrNull()?.analytics;
  const store = useMaybeTheatreStoreApi();
  const latest = useLatestRef(record);
  useEffect(() => {
    if (!isKnown || !channelId || !analytics) return;
    if (store?.getState().claimAvailabilityReport(latest.current.name, channelId)) {
      analytics.trackAvailability(latest.current);
    }
  }, [isKnown, channelId, analytics, store, latest]);
}
