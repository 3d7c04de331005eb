import { formatMagicDuration, parseMagicDuration, toLatinDigits } from '#app/platform';

export const DEFAULT_TIMEOUT_DURATION = 600;

const DECIMAL = /^[+-]?(\d+(\.\d*)?|\.\d+)(e[+-]?\d+)?$/i;

/** Removes one leading "@" from a login. The case is kept: notices repeat the login as typed. */
export const normalizeLogin = (text: string): string => text.replace(/^[@＠]/, '');

function splitFirstWord(text: string): [word: string, rest: string | undefined] {
  const [, word = '', rest] = /^(\S+)(?:\s+([\s\S]+))?$/.exec(text.trim()) ?? [];
  return [word, rest];
}

export interface BanArguments {
  /** The login to act on; empty when only "@" was typed. */
  targetLogin: string;
  reason?: string;
}

/** Parses "login reason…"; null for an empty string. */
export function parseBanArgs(text: string): BanArguments | null {
  const [word, reason] = splitFirstWord(text);
  return word ? { targetLogin: normalizeLogin(word), reason } : null;
}

/** The login, when the text is exactly one. */
export function parseSingleLogin(text: string): string | null {
  const [word, rest] = splitFirstWord(text);
  return (rest === undefined && normalizeLogin(word)) || null;
}

export interface TimeoutArguments extends BanArguments {
  rawDuration?: string;
  durationSeconds: number | null;
  /** Whether the typed duration could be read. */
  validArguments: boolean;
}

/** Parses "login duration reason…"; null for an empty string. */
export function parseTimeoutArgs(text: string): TimeoutArguments | null {
  const [word, rest = ''] = splitFirstWord(text);
  if (!word) return null;
  const targetLogin = normalizeLogin(word);
  const [typedDuration, reason] = splitFirstWord(rest);
  const rawDuration = toLatinDigits(typedDuration);
  if (!rawDuration) return { targetLogin, durationSeconds: null, validArguments: true };
  const durationSeconds = DECIMAL.test(rawDuration) ? Number(rawDuration) : parseMagicDuration(rawDuration);
  return { targetLogin, rawDuration, durationSeconds, reason, validArguments: durationSeconds !== null };
}

export interface ResolvedTimeout {
  /** The duration for the notice and analytics. */
  durationInSeconds: number;
  /** The duration to send: seconds, or the typed text for the service to interpret. */
  duration: number | string;
}

export function resolveTimeoutDuration(typed: TimeoutArguments): ResolvedTimeout {
  const { rawDuration, durationSeconds, validArguments } = typed;
  if (rawDuration && durationSeconds) {
    const duration = rawDuration === String(durationSeconds) ? durationSeconds : rawDuration;
    return { durationInSeconds: durationSeconds, duration };
  }
  const duration = rawDuration && !validArguments ? rawDuration : DEFAULT_TIMEOUT_DURATION;
  return { durationInSeconds: DEFAULT_TIMEOUT_DURATION, duration };
}

export const timeoutExpiresIn = (duration: ResolvedTimeout['duration']): string =>
  typeof duration === 'number' ? formatMagicDuration(duration) : duration;

/** A typed duration for analytics, in units of `divisor` seconds. Plain digits already are in that unit. */
export function sanitizeDurationArg(text: string, divisor = 1): string | undefined {
  const typed = text.trim();
  if (/^\d+$/.test(typed)) return typed;
  const seconds = parseMagicDuration(typed);
  return seconds === null ? undefined : String(Math.floor(seconds / divisor));
}
