import { useRef } from 'react';
import { clock } from '#app/platform';

const REPEAT_MS = 1000;

/** Returns a check to call on each tap of an ad; it is false for the second of a double tap. */
export function useClickGuard(): () => boolean {
  const clickedAt = useRef(Number.NEGATIVE_INFINITY);
  return () => {
    const now = clock().now();
    if (now - clickedAt.current < REPEAT_MS) return false;
    clickedAt.current = now;
    return true;
  };
}
