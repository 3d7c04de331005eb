/*
 * Words the age of a story or recap, such as "Posted 3h ago", through the app's translations. One
 * function turns the gap between two times into an age, and two formatters built from the same
 * template put that age into a line.
 */
import type { IntlShape } from 'react-intl';
import { defineMessages } from '#app/components';

const messages = defineMessages({
  // Stands only in "Posted {timeAgo}" and "Streamed {timeAgo}".
  justNow: { id: 'Fkk2mP', defaultMessage: 'Just now' },
  minutes: { id: 'tQCJvh', defaultMessage: '{minutes}m ago' },
  hours: { id: 'Ko5M25', defaultMessage: '{hours}h ago' },
  // Stands only in "Posted {timeAgo}" and "Streamed {timeAgo}".
  yesterday: { id: 'WZxDad', defaultMessage: 'Yesterday' },
  posted: { id: 'dsZRgr', defaultMessage: 'Posted {timeAgo}' },
  streamed: { id: 'vMb1s8', defaultMessage: 'Streamed {timeAgo}' },
});

export function formatRecapsShelfTimeAgo(intl: IntlShape, atMs: number, nowMs: number): string {
  // The gap is absolute, so a time slightly ahead of this clock still reads as past.
  const minutes = Math.floor(Math.abs(nowMs - atMs) / 60_000);
  const hours = Math.floor(minutes / 60);
  const days = Math.floor(hours / 24);
  // The count is floored but kept at 1 or more, then negated so that it is worded as past.
  const ago = (count: number, unit: Intl.RelativeTimeFormatUnit) =>
    intl.formatRelativeTime(-Math.max(1, Math.floor(count)), unit, { numeric: 'always' });
  if (minutes < 10) return intl.formatMessage(messages.justNow);
  if (hours < 1) return intl.formatMessage(messages.minutes, { minutes });
  if (days < 1) return intl.formatMessage(messages.hours, { hours });
  // These are spans of 24 hours, not calendar days: 47 hours ago is still "Yesterday".
  if (days < 2) return intl.formatMessage(messages.yesterday);
  if (days < 7) return ago(days, 'day');
  if (days < 28) return ago(days / 7, 'week');
  // A month counts as 30 days and a year as 360. At 28 days, 28 / 30 floors to 0 and is raised to
  // 1 month; 359 days give 11 months.
  return days < 360 ? ago(days / 30, 'month') : ago(days / 360, 'year');
}

const timeLine = (verb: 'posted' | 'streamed') => (intl: IntlShape, atMs: number | null, nowMs: number) =>
  atMs === null
    ? null
    : intl.formatMessage(messages[verb], { timeAgo: formatRecapsShelfTimeAgo(intl, atMs, nowMs) });

export const formatRecapsShelfPostedAt = timeLine('posted');
export const formatRecapsShelfStreamedAt = timeLine('streamed');
