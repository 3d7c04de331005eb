import { createIntl } from 'react-intl';
import { expect, it } from 'vitest';
import { clock } from '#app/platform';
import { formatPastRelativeDate } from './relative-date';

const intl = createIntl({ locale: 'en' });

it.each([
  [-5, 'now'],
  [0.5, '30 minutes ago'],
  [23, '23 hours ago'],
  [25, '1 day ago'],
  [24 * 20, '2 weeks ago'],
  [24 * 800, '2 years ago'],
])('formatPastRelativeDate after %d hours', (hours, text) => {
  const date = new Date(clock().now() - hours * 3_600_000).toISOString();
  expect(formatPastRelativeDate(date, intl)).toBe(text);
});

it('formatPastRelativeDate is empty for an invalid date', () =>
  expect(formatPastRelativeDate('soon', intl)).toBe(''));
