import { formatMagicDuration, parseMagicDuration } from '#app/platform';

/**
 * Formats seconds for a request: "1h1m1s". A value equal to a unit is written in the next smaller one: a minute is "60s".
 * `formatDuration` formats them for viewers.
 */
export const formatShortDuration = (seconds?: number | null): string => formatMagicDuration(seconds ?? 0);

/** The seconds of "1h30m" or "10 minutes"; null for anything else. Seconds are not a unit here. */
export const parseShortDuration = (text: string): number | null =>
  /\d\W*s/.test(text) ? null : parseMagicDuration(text);
