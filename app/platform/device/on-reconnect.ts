import { useEffect } from 'react';
import { useLatestRef } from '../hooks/latest-ref';
import { clock } from '../ports';
import { getReconnectedAt, subscribeNetworkType } from './network-type';

/** A network that has just returned can still refuse requests, and those from before can fail after it is back. */
const RETRY_AFTER_MS = [0, 2000, 6000];

/**
 * Calls `retry` when the device is back online, and twice more soon after. It must repeat only what has failed. A caller
 * that begins in between, because the first try has failed too, gets the tries that are left. Returns the function that
 * ends it.
 */
export function onReconnect(retry: () => void): () => void {
  let timers: unknown[] = [];
  const stop = () => timers.forEach(clock().clearTimeout);
  function plan(): void {
    stop();
    const sinceMs = clock().now() - getReconnectedAt();
    const left = RETRY_AFTER_MS.filter((ms) => ms >= sinceMs);
    timers = left.map((ms) => clock().setTimeout(retry, ms - sinceMs));
  }
  plan();
  const unsubscribe = subscribeNetworkType((type, before) => {
    if (type === 'none') stop();
    else if (before === 'none') plan();
  });
  return () => {
    stop();
    unsubscribe();
  };
}

/** `onReconnect` for a component, until it unmounts. */
export function useOnReconnect(retry: () => void): void {
  const latest = useLatestRef(retry);
  useEffect(() => onReconnect(() => latest.current()), [latest]);
}
