/*
 * Follows the network type and acts only on the step from 'none' to another type, so a change
 * between two working networks calls nothing.
 */
import { useEffect } from 'react';
import { getNetworkType, subscribeNetworkType } from '../device';
import { useLatestRef } from './latest-ref';

/** Calls `retry` when the device is back online. */
export function useOnReconnect(retry: () => void): void {
  const latest = useLatestRef(retry);
  useEffect(() => {
    // Read at the start, so that a component mounted offline also gets its retry.
    let wasOffline = getNetworkType() === 'none';
    return subscribeNetworkType(() => {
      const isOffline = getNetworkType() === 'none';
      if (wasOffline && !isOffline) latest.current();
      wasOffline = isOffline;
    });
  }, [latest]);
}
