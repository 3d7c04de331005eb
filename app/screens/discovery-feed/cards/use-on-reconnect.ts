import { useEffect } from 'react';
import { getNetworkType, subscribeNetworkType, useLatestRef } from '#app/platform';

/** Calls when the phone is back on a network: what failed without one can try again by itself. */
export function useOnReconnect(retry: () => void): void {
  const latest = useLatestRef(retry);
  useEffect(() => {
    let wasOffline = getNetworkType() === 'none';
    return subscribeNetworkType(() => {
      const isOffline = getNetworkType() === 'none';
      if (wasOffline && !isOffline) latest.current();
      wasOffline = isOffline;
    });
  }, [latest]);
}
