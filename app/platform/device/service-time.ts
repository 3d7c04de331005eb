import { clock } from '../ports';
import { parseTime } from '../util';

/** An answer that took longer tells nothing: a phone that sleeps takes it up hours after it was sent. */
const PROMPT_MS = 10_000;
/** Smaller differences can come from an answer's way, so `toPhoneTime` may be off by this much. */
export const SERVICE_TIME_TOLERANCE_MS = 15_000;

/** How far the service's clock is ahead of the phone's. */
let aheadMs = 0;

/** Notes by an answer's `Date` whether the phone's clock is wrong. `askedAtMs` is when the request was sent, by that clock. */
export function noteServiceTime(headers: Headers, askedAtMs: number): void {
  const answeredAtMs = parseTime(headers.get('Date'));
  const tookMs = clock().now() - askedAtMs;
  // It has been set in the meantime if that is negative.
  if (answeredAtMs === null || tookMs < 0 || tookMs > PROMPT_MS) return;
  const measuredMs = answeredAtMs - askedAtMs;
  if (Math.abs(measuredMs - aheadMs) >= SERVICE_TIME_TOLERANCE_MS) aheadMs = measuredMs;
}

/**
 * What the phone's clock shows at a time of the service, both in epoch milliseconds. For what ends by the service's clock soon
 * after it has begun: many phones are some minutes ahead.
 */
export const toPhoneTime = (serviceMs: number): number => serviceMs - aheadMs;

/** `toPhoneTime` for an ISO 8601 time. What doesn't parse stays as it is, and so do all times on a phone that is right. */
export function toPhoneTimeText<Time extends string | null | undefined>(time: Time): Time | string {
  const serviceMs = parseTime(time);
  return serviceMs === null || aheadMs === 0 ? time : new Date(toPhoneTime(serviceMs)).toISOString();
}

/**
 * What the service's clock shows at a time of the phone, both in epoch milliseconds. For what stands in for a time of the service,
 * or is compared with many of them.
 */
export const toServiceTime = (phoneMs: number): number => phoneMs + aheadMs;

/** `toServiceTime` as ISO 8601 text. */
export const toServiceTimeText = (phoneMs: number): string => new Date(toServiceTime(phoneMs)).toISOString();
