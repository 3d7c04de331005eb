import { useEffect } from 'react';
import { useLatestRef } from '../hooks/latest-ref';
import { getNetworkType, subscribeNetworkType } from './network-type';

/** Calls `retry` when the device is back online. */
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
