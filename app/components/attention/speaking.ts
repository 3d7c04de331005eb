import { useEffect } from 'react';
import { clock, useIsSeen, useLatestRef } from '#app/platform';
import { useInUse } from '../core';
import { SPEAKS_MS } from './rules';

/**
 * Calls `onSpoken` once a banner has shown for `ms`. `message` names what it says, and is null while it doesn't show. The
 * time starts over for another message, when the viewer returns, and once nobody is on the banner any more. Spread the
 * result on its view.
 */
export function useSpeaking(message: string | null, onSpoken: () => void, ms = SPEAKS_MS) {
  const { isInUse, focusProps } = useInUse();
  const isSeen = useIsSeen();
  const latestOnSpoken = useLatestRef(onSpoken);
  useEffect(() => {
    if (message === null || isInUse || !isSeen) return;
    const timer = clock().setTimeout(() => latestOnSpoken.current(), ms);
    return () => clock().clearTimeout(timer);
  }, [message, isInUse, isSeen, ms, latestOnSpoken]);
  return focusProps;
}
