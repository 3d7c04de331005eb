import { DurationFormat } from '@formatjs/intl-durationformat';
import type { Localisation } from './numbers';

type Options = NonNullable<ConstructorParameters<typeof DurationFormat>[1]>;

/** Formatters are cached: they are expensive to create, and lists and countdowns call them constantly. */
/* @__NO_SIDE_EFFECTS__ */
function createFormatters(options: Options): (tag: string) => DurationFormat {
  const formatters = new Map<string, DurationFormat>();
  return (tag) => {
    let formatter = formatters.get(tag);
    if (!formatter) {
      formatter = new DurationFormat(tag, options);
      formatters.set(tag, formatter);
    }
    return formatter;
  };
}

const clock = createFormatters({ style: 'digital', hours: 'numeric', hoursDisplay: 'auto' });
const fullClock = createFormatters({ style: 'digital', hours: '2-digit', hoursDisplay: 'always' });
const unpaddedHours = createFormatters({ style: 'digital', hours: 'numeric', hoursDisplay: 'always' });
// Not the digital style: it shows hours and pads the minutes.
const unpaddedMinutes = createFormatters({
  minutes: 'numeric',
  minutesDisplay: 'always',
  seconds: '2-digit',
  secondsDisplay: 'always',
});

// The formatter throws on a count that isn't whole and finite, which would take down the screen around it.
const toCount = (value: number | null): number =>
  Number.isFinite(value) ? Math.max(0, Math.floor(value as number)) : 0;

const toClock = (count: number) => ({
  hours: Math.floor(count / 3600),
  minutes: Math.floor((count % 3600) / 60),
  seconds: count % 60,
});

export interface DigitalDurationOptions {
  alwaysShowHours?: boolean;
  /** "1:05" instead of "01:05". Overrides `alwaysShowHours`. */
  unpaddedLeading?: boolean;
}

/** Formats seconds as a clock: 3665 as "1:01:05", 65 as "01:05". */
export function formatDigitalDuration(
  tag: string,
  seconds: number,
  { alwaysShowHours = false, unpaddedLeading = false }: DigitalDurationOptions = {},
): string {
  const parts = toClock(toCount(seconds));
  if (unpaddedLeading) return (parts.hours > 0 ? unpaddedHours : unpaddedMinutes)(tag).format(parts);
  return (alwaysShowHours ? fullClock : clock)(tag).format(parts);
}

export type DurationStyle = 'long' | 'short' | 'narrow';

const PARTS = ['years', 'months', 'weeks', 'days', 'hours', 'minutes', 'seconds'] as const;
type Part = (typeof PARTS)[number];
export type DurationParts = Partial<Record<Part, number | null>>;

const spelled = new Map<string, (tag: string) => DurationFormat>();

/** A formatter that omits zero units, except the one named. */
function spelledFormatter(tag: string, style: DurationStyle, shownZero?: Part): DurationFormat {
  const key = shownZero ? `${style}|${shownZero}` : style;
  let formatters = spelled.get(key);
  if (!formatters) {
    formatters = createFormatters({ style, ...(shownZero && { [`${shownZero}Display`]: 'always' }) });
    spelled.set(key, formatters);
  }
  return formatters(tag);
}

/** Spells out the given parts. Nothing is carried over: 90 minutes stay 90 minutes. */
export function formatUnitDuration(
  tag: string,
  parts: DurationParts,
  { style = 'long' }: { style?: DurationStyle } = {},
): string {
  const present = PARTS.filter((part) => parts[part] !== undefined);
  const counts = Object.fromEntries(present.map((part) => [part, toCount(parts[part] ?? 0)]));
  if (present.some((part) => counts[part])) return spelledFormatter(tag, style).format(counts);
  const last = present.at(-1) ?? 'seconds';
  return spelledFormatter(tag, style, last).format({ [last]: 0 });
}

const LADDER = [
  ['week', 'weeks', 604_800],
  ['day', 'days', 86_400],
  ['hour', 'hours', 3600],
  ['minute', 'minutes', 60],
  ['second', 'seconds', 1],
] as const;

export interface DurationOptions {
  largestUnit?: (typeof LADDER)[number][0];
  style?: DurationStyle;
}

/** Spells out the two largest non-zero units and drops the rest. */
export function formatDuration(
  intl: Pick<Localisation, 'locale'>,
  seconds: number,
  { largestUnit = 'week', style = 'long' }: DurationOptions = {},
): string {
  let remaining = toCount(seconds);
  const parts: DurationParts = {};
  for (const [, part, length] of LADDER.slice(LADDER.findIndex(([unit]) => unit === largestUnit))) {
    const count = Math.floor(remaining / length);
    if (count === 0) continue;
    remaining -= count * length;
    const isSecond = Object.keys(parts).length === 1;
    parts[part] = count;
    if (isSecond) break;
  }
  return formatUnitDuration(intl.locale, parts, { style });
}

/** A video position for screen readers. Rounds to the nearest second, whereas the visible clock truncates. */
export const formatSpokenClock = (tag: string, seconds: number): string =>
  formatUnitDuration(tag, toClock(toCount(seconds + 0.5)));
