import { clock, parseTime, toPhoneTime } from '#app/platform';

const MINUTE_MS = 60_000;
const DAY_MS = 86_400_000;
const EXPIRY_COUNTDOWN_MS = 3 * DAY_MS;
const CLAIM_WINDOW_MS = 7 * DAY_MS;

type IsoTime = string | null | undefined;

/** Milliseconds until a time, negative once it has passed. Null if the time is absent or doesn't parse. */
export function msUntil(time: IsoTime, now: number): number | null {
  const at = parseTime(time);
  return at === null ? null : toPhoneTime(at) - now;
}

export const hasPassed = (time: IsoTime, now: number): boolean => (msUntil(time, now) ?? 1) <= 0;

/** The days left of a campaign, rounded up. Null unless it ends within three days. */
export function getExpiryCountdownDays(endAt: IsoTime, now = clock().now()): number | null {
  const left = msUntil(endAt, now) ?? 0;
  return left > 0 && left <= EXPIRY_COUNTDOWN_MS ? Math.ceil(left / DAY_MS) : null;
}

/** Whether it is too late to claim a campaign's rewards: a week after its end. */
export const isPastClaimWindow = (endAt: IsoTime, now = clock().now()): boolean =>
  (msUntil(endAt, now) ?? 0) < -CLAIM_WINDOW_MS;

/** The minutes until a daily window opens or closes, rounded up. Null once it has. */
export function getWindowMinutesRemaining(time: IsoTime, now = clock().now()): number | null {
  const left = msUntil(time, now) ?? 0;
  return left > 0 ? Math.ceil(left / MINUTE_MS) : null;
}
