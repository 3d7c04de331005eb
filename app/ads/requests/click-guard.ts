import { useRef } from 'react';
import { clock, isWithin } from '#app/platform';

const REPEAT_MS = 1000;

/** Returns a check to call on each tap of an ad; it is false for the second of a double tap. */
export function useClickGuard(): () => boolean {
  const clickedAt = useRef(Number.NEGATIVE_INFINITY);
  return () => {
    if (isWithin(REPEAT_MS, clickedAt.current)) return false;
    clickedAt.current = clock().now();
    return true;
  };
}
