import { useEffect } from 'react';
import { clock, useLatestRef } from '#app/platform';
import { useInUse } from '../core';
import { SPEAKS_MS } from './rules';

/**
 * Calls `onSpoken` once a banner has shown for `ms`. `message` names what it says, and is null while it doesn't show. The
 * time starts over for another message, and once nobody is on the banner any more. Spread the result on its view.
 */
export function useSpeaking(message: string | null, onSpoken: () => void, ms = SPEAKS_MS) {
  const { isInUse, focusProps } = useInUse();
  const latestOnSpoken = useLatestRef(onSpoken);
  useEffect(() => {
    if (message === null || isInUse) return;
    const timer = clock().setTimeout(() => latestOnSpoken.current(), ms);
    return () => clock().clearTimeout(timer);
  }, [message, isInUse, ms, latestOnSpoken]);
  return focusProps;
}
