/*
 * Builds the caption of a recap card: the number of clips and, if the time of the latest is known,
 * how long ago it was.
 */
import type { IntlShape } from 'react-intl';
import { defineMessages } from '#app/components';
import { clock } from '#app/platform';

const messages = defineMessages({
  count: { id: 'T4nVU6', defaultMessage: '{count, plural, one {# clip} other {# clips}}' },
  countAndTime: {
    id: 'Gvt/6o',
    defaultMessage: '{count, plural, one {# clip · {relativeTime}} other {# clips · {relativeTime}}}',
  },
  justNow: { id: 'Vf4vsw', defaultMessage: 'just now' },
  yesterday: { id: 'Ii85PA', defaultMessage: 'Yesterday' },
});

export function formatRecapRelativeTime(intl: IntlShape, atMs: number, nowMs = clock().now()): string {
  // Everything is measured in elapsed time, not calendar days. A time in the future gives a
  // negative number and so reads as just now.
  const minutes = (nowMs - atMs) / 60_000;
  const days = minutes / (24 * 60);
  // Rounds down, and the minus sign puts it in the past: 90 minutes is 1.5 hours, shown as 1 hour
  // ago.
  const ago = (count: number, unit: Intl.RelativeTimeFormatUnit) =>
    intl.formatRelativeTime(-Math.floor(count), unit, { numeric: 'always' });
  if (minutes < 1) return intl.formatMessage(messages.justNow);
  if (minutes < 60) return ago(minutes, 'minute');
  if (days < 1) return ago(minutes / 60, 'hour');
  // From 24 up to 48 hours ago, whatever the date at either end.
  if (days < 2) return intl.formatMessage(messages.yesterday);
  if (days < 7) return ago(days, 'day');
  if (days < 30) return ago(days / 7, 'week');
  // A year is twelve months of 30 days here, so the months stop at 11: 359 / 30 rounds down to 11,
  // and 360 days is 1 year.
  return days < 360 ? ago(days / 30, 'month') : ago(days / 360, 'year');
}

export function formatRecapClipCount(
  intl: IntlShape,
  count: number,
  latestClipAtMs?: number,
  nowMs?: number,
): string {
  if (latestClipAtMs === undefined) return intl.formatMessage(messages.count, { count });
  const relativeTime = formatRecapRelativeTime(intl, latestClipAtMs, nowMs);
  return intl.formatMessage(messages.countAndTime, { count, relativeTime });
}
