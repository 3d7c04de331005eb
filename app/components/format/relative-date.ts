import type { IntlShape } from 'react-intl';
import { clock, toPhoneTime } from '#app/platform';

const MINUTE_MS = 60_000;
const DAY_MS = 24 * 60 * MINUTE_MS;

/** The units of time with their length in milliseconds, largest first. */
const UNITS: readonly (readonly [Intl.RelativeTimeFormatUnit, number])[] = [
  ['year', 365 * DAY_MS],
  ['month', 30 * DAY_MS],
  ['week', 7 * DAY_MS],
  ['day', DAY_MS],
  ['hour', 60 * MINUTE_MS],
  ['minute', MINUTE_MS],
];

/** How long ago a date was, such as "3 days ago". A date in the future reads "now"; an invalid one is empty. */
export function formatPastRelativeDate(isoDate: string, intl: IntlShape, nowMs = clock().now()): string {
  const elapsedMs = nowMs - toPhoneTime(Date.parse(isoDate));
  if (Number.isNaN(elapsedMs)) return '';
  const largest = UNITS.find(([, unitMs]) => elapsedMs >= unitMs);
  if (!largest) return intl.formatRelativeTime(0, 'second', { numeric: 'auto' });
  const [unit, unitMs] = largest;
  return intl.formatRelativeTime(-Math.floor(elapsedMs / unitMs), unit, { numeric: 'always' });
}

/** "September" for 9; an empty string for a number that is no month. */
export function formatMonthName(intl: IntlShape, month: number): string {
  if (!Number.isInteger(month) || month < 1 || month > 12) return '';
  return intl.formatDate(Date.UTC(2001, month - 1, 1), { month: 'long', timeZone: 'UTC' });
}
