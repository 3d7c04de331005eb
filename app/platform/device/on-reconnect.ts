import { useEffect } from 'react';
import { useLatestRef } from '../hooks/latest-ref';
import { clock } from '../ports';
import { getNetworkType, subscribeNetworkType } from './network-type';

/** A network that has just returned can still refuse requests, and those from before can fail after it is back. */
const RETRY_AFTER_MS = [0, 2000, 6000];

/** Calls `retry` when the device is back online, and twice more soon after. It must repeat only what has failed. */
export function useOnReconnect(retry: () => void): void {
  const latest = useLatestRef(retry);
  useEffect(() => {
    let wasOffline = getNetworkType() === 'none';
    let timers: unknown[] = [];
    const stop = () => timers.forEach(clock().clearTimeout);
    const unsubscribe = subscribeNetworkType(() => {
      const isOffline = getNetworkType() === 'none';
      if (isOffline === wasOffline) return;
      wasOffline = isOffline;
      stop();
      timers = isOffline ? [] : RETRY_AFTER_MS.map((ms) => clock().setTimeout(() => latest.current(), ms));
    });
    return () => {
      stop();
      unsubscribe();
    };
  }, [latest]);
}
