import type { IntlShape } from 'react-intl';

/** "September" for 9; an empty string for a number that is no month. */
export function formatMonthName(intl: IntlShape, month: number): string {
  if (!Number.isInteger(month) || month < 1 || month > 12) return '';
  return intl.formatDate(Date.UTC(2001, month - 1, 1), { month: 'long', timeZone: 'UTC' });
}
