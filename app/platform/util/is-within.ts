import { clock } from '../ports';

/**
 * Whether less than `ms` have passed since a stored time. One that lies further ahead than that is from a clock which
 * was wrong, and counts as long ago.
 */
export const isWithin = (ms: number, sinceMs: number, nowMs = clock().now()): boolean =>
  Math.abs(nowMs - sinceMs) < ms;
