import { createIntl } from 'react-intl';
import { directionOf, formatTagOf, isolateValues } from '#app/platform';
import { pageText, pageTextTag } from './catalogue';
import { pageLogger } from './logger';
import { pageStore } from './store';

/** Names the component that shows a text (`_`), under which `locales/pages/` has the translations. A locale given here wins. */
export interface MessageTable {
  _: string;
  [locale: string]: string;
}

type MessageValues = Record<string, string | number | boolean | Date | null | undefined>;

let current: ReturnType<typeof createIntl> | undefined;

function intl() {
  const locale = formatTagOf(pageTextTag());
  if (current?.locale !== locale) {
    current = createIntl({
      locale,
      // Translations are passed as default messages, which are formatted in the default locale.
      defaultLocale: locale,
      formats: { number: { percent: { style: 'percent' } }, time: { short: { timeStyle: 'short' } } },
      onError: (error) => pageLogger.warn(error.message),
    });
  }
  return current;
}

function translate(text: string, table: MessageTable | undefined): string {
  if (!table) return text;
  const { locale, languageCode } = pageStore.getState();
  return table[locale] ?? table[languageCode] ?? table[locale.split('-')[0] ?? ''] ?? pageText(table._, text);
}

/** The text in the page's locale (English where it has no translation), with its placeholders filled. */
export function formatMessage(text: string, table?: MessageTable): string;
export function formatMessage(text: string, values: MessageValues | undefined, table: MessageTable): string;
export function formatMessage(text: string, values?: MessageValues, table?: MessageTable): string {
  const message = translate(text, table ?? (values as MessageTable | undefined));
  if (!message.includes('{')) return message;
  const shown = table && isolateValues(text, values, directionOf(pageTextTag()));
  return intl().formatMessage({ id: text, defaultMessage: message }, shown, { ignoreTag: true });
}

export const formatDate = (date: Date | number): string => intl().formatDate(date, { dateStyle: 'medium' });

export const formatNumber = (value: number, format?: 'percent'): string =>
  intl().formatNumber(value, { format });

export const formatTime = (date: Date | number, format: 'short' = 'short'): string =>
  intl().formatTime(date, { format });

const UNIT_MS = {
  year: 31_536_000_000,
  month: 2_592_000_000,
  week: 604_800_000,
  day: 86_400_000,
  hour: 3_600_000,
  minute: 60_000,
  second: 1000,
};

type TimeUnit = keyof typeof UNIT_MS;

/** Formats a time as "3 hours ago" or "in 2 days". Without `units`, in the largest unit that fits. */
export function formatRelativeTime(date: Date | number, { units }: { units?: TimeUnit } = {}): string {
  const distance = Number(date) - Date.now();
  const fitting = (Object.keys(UNIT_MS) as TimeUnit[]).find((unit) => Math.abs(distance) >= UNIT_MS[unit]);
  const unit = units ?? fitting ?? 'second';
  return intl().formatRelativeTime(Math.trunc(distance / UNIT_MS[unit]), unit, { numeric: 'auto' });
}

const DURATION_UNITS = ['month', 'week', 'day', 'hour', 'minute', 'second'] as const;

/**
 * Formats seconds for viewers, in the two largest units that they fill: "10 min", "1 hr, 30 min" or "3 months". The app has a
 * library for this, which would add 70 kB to a page, and the browsers' own `Intl.DurationFormat` is too new for our pages.
 */
export function formatDuration(seconds: number): string {
  const parts: string[] = [];
  let rest = Math.max(0, seconds) * 1000;
  for (const unit of DURATION_UNITS) {
    const count = Math.floor(rest / UNIT_MS[unit]);
    rest %= UNIT_MS[unit];
    if (count === 0 && (unit !== 'second' || parts.length > 0)) continue;
    // The short form of a month is an unusual one: "1 mth".
    const unitDisplay = unit === 'month' ? 'long' : 'short';
    parts.push(intl().formatNumber(count, { style: 'unit', unit, unitDisplay }));
    if (parts.length === 2) break;
  }
  return intl().formatList(parts, { type: 'unit', style: 'short' });
}
