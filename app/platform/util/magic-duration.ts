const [MINUTE, HOUR, DAY] = [60, 3_600, 86_400];

/** The units of durations such as "1h30m" or "2 days". Months come before minutes: both begin with "m". */
const UNITS = [
  ['mo', 30 * DAY],
  ['w', 7 * DAY],
  ['d', DAY],
  ['h', HOUR],
  ['m', MINUTE],
  ['s', 1],
] as const;

const MAX_NUMBER_LENGTH = 3;

/** Parses a duration such as "1h30m" into seconds; null when invalid. */
export function parseMagicDuration(text: string): number | null {
  const pieces = text
    .replace(/([a-z])(?=\d)/gi, '$1 ')
    .replace(/(\d)(?=[a-z])/gi, '$1 ')
    .split(/\W+/);
  if (pieces.length % 2 === 1) return null;
  let seconds = 0;
  for (let at = 0; at < pieces.length; at += 2) {
    const [count = '', name = ''] = pieces.slice(at, at + 2);
    const unit = UNITS.find(([prefix]) => name.startsWith(prefix));
    if (!unit || !/^\d/.test(count) || count.length > MAX_NUMBER_LENGTH) return null;
    seconds += Number.parseInt(count, 10) * unit[1];
  }
  return seconds;
}

/** Formats seconds as a short duration. A unit is used only for more than one of it: a minute is "60s". */
export function formatMagicDuration(seconds: number): string {
  if (seconds < 0) return `${seconds}s`;
  let text = '';
  let rest = seconds || 0;
  for (const [unit, length] of UNITS) {
    if (length === 1 || rest <= length) continue;
    text += `${Math.floor(rest / length)}${unit}`;
    rest %= length;
  }
  return rest > 0 || text === '' ? `${text}${rest}s` : text;
}

/** A timeout's duration in the service's format. */
export const timeoutDuration = (seconds: number): string => `${Math.max(1, Math.floor(seconds))}s`;
