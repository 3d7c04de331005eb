// @vitest-environment node
import { createIntl } from 'react-intl';
import { describe, expect, it } from 'vitest';
import {
  formatCompactNumber,
  formatCompactNumberFloor,
  formatDigitalDuration,
  formatDuration,
  formatPercent,
  formatSharePercent,
  formatSignedNumber,
  formatSpokenClock,
  formatUnitDuration,
  formatWholeNumber,
  shortCount,
} from '.';

const en = createIntl({ locale: 'en' });
const bad = [Number.NaN, Number.POSITIVE_INFINITY, Number.NEGATIVE_INFINITY];

describe('numbers', () => {
  it.each([
    [formatCompactNumber, { 0: '0', 999: '999', 1000: '1K', 1250: '1.3K', 999999: '1M', '-1500': '-1.5K' }],
    [formatCompactNumberFloor, { 999: '999', 1999: '1.9K', 12399: '12.3K', 999999: '999.9K' }],
    [formatCompactNumberFloor, { 1150000: '1.1M', 1999999999: '2B', '-1550': '-1.6K', NaN: 'NaN' }],
    [formatPercent, { 0: '0%', 45.6: '46%', 100: '100%' }],
    [formatSharePercent, { 0: '0%', 0.05: '0.1%', 0.57: '0.5%', 0.99: '0.9%', 1: '1%', 99.6: '100%' }],
    [formatSignedNumber, { 5: '+5', '-5': '-5', 0: '+0', 1234: '+1,234' }],
    [formatWholeNumber, { 1234.5: '1,235', 999999: '999,999' }],
  ] as const)('%o', (format, expected) => {
    const found = Object.keys(expected).map((value) => [value, format(en, Number(value))]);
    expect(Object.fromEntries(found)).toEqual(expected);
  });
});

it('formatCompactNumberFloor rounds down in languages that count by 10,000, too', () => {
  const format = (locale: string, value: number) => formatCompactNumberFloor(createIntl({ locale }), value);
  expect(['ja', 'ko', 'zh'].map((locale) => format(locale, 49_500))).toEqual(['4.9万', '4.9만', '4.9万']);
  expect([14_950, 99_999, 99_999_999].map((value) => format('ja', value))).toEqual([
    '1.4万',
    '9.9万',
    '9990万',
  ]);
});

it('shortCount takes the plural form of the short number', () => {
  const formOf = (count: number) => new Intl.PluralRules('ru').select(count);
  expect([22, 18_622].map(formOf)).toEqual(['few', 'few']);
  expect([22, 18_622].map(shortCount).map(formOf)).toEqual(['few', 'many']);
});

describe('clocks', () => {
  it.each([
    [{}, { 0: '00:00', '-3': '00:00', 59.9: '00:59', 65: '01:05', 3600: '1:00:00', 90000: '25:00:00' }],
    [{ alwaysShowHours: true }, { 0: '00:00:00', 65: '00:01:05', 3661: '01:01:01' }],
    [{ unpaddedLeading: true }, { 5: '0:05', 65: '1:05', 3599: '59:59', 3665: '1:01:05' }],
    [{ unpaddedLeading: true, alwaysShowHours: true }, { 65: '1:05' }],
  ])('formatDigitalDuration with %o', (options, expected) => {
    const found = Object.keys(expected).map((value) => [
      value,
      formatDigitalDuration('en-US', Number(value), options),
    ]);
    expect(Object.fromEntries(found)).toEqual(expected);
  });

  it('formatSpokenClock speaks the nearest second', () => {
    expect([0, 59.5, 65, 3661].map((value) => formatSpokenClock('en-US', value))).toEqual([
      '0 seconds',
      '1 minute',
      '1 minute, 5 seconds',
      '1 hour, 1 minute, 1 second',
    ]);
  });
});

describe('spelled durations', () => {
  it('formatDuration names the two largest units', () => {
    expect([-10, 45, 90, 3661, 86460, 694861].map((value) => formatDuration(en, value))).toEqual([
      '0 seconds',
      '45 seconds',
      '1 minute, 30 seconds',
      '1 hour, 1 minute',
      '1 day, 1 minute',
      '1 week, 1 day',
    ]);
    expect(formatDuration(en, 172800, { largestUnit: 'hour', style: 'narrow' })).toBe('48h');
  });

  it.each([
    [{ minutes: 0 }, '0 minutes'],
    [{}, '0 seconds'],
    [{ hours: 0, minutes: 0 }, '0 minutes'],
    [{ hours: 1.9, minutes: null }, '1 hour'],
    [{ minutes: -5 }, '0 minutes'],
    [{ minutes: 90 }, '90 minutes'],
  ])('formatUnitDuration keeps to the given parts: %o', (parts, expected) => {
    expect(formatUnitDuration('en-US', parts)).toBe(expected);
  });
});

it('the duration formatters show a count that is not finite as zero', () => {
  for (const value of bad) {
    expect([
      formatDigitalDuration('en', value),
      formatDuration(en, value),
      formatUnitDuration('en', { hours: value }),
      formatSpokenClock('en', value),
    ]).toEqual(['00:00', '0 seconds', '0 hours', '0 seconds']);
  }
});
