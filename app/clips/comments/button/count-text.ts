import type { Localisation } from '#app/components';

/**
 * Rounds a count down to a multiple of `step`, in short form. A language without a short form for thousands writes them
 * out, so the precision is set by digits: a fraction would turn 1200 into "1200,0".
 */
function formatCompact(intl: Localisation, count: number, step: number, keepsZeros: boolean): string {
  const steps = Math.floor(count / step);
  const digits = `${steps}`.length;
  return intl.formatNumber(steps * step, {
    notation: 'compact',
    compactDisplay: 'short',
    minimumSignificantDigits: keepsZeros ? digits : 1,
    maximumSignificantDigits: digits,
  });
}

/** A count for the button, always rounded down: "999", "1.0K", "10K", "12.3M". */
export function formatCommentCount(intl: Localisation, count: number): string {
  if (!Number.isFinite(count)) return formatCompact(intl, 0, 1, false);
  if (count < 1_000) return formatCompact(intl, count, 1, false);
  if (count < 10_000) return formatCompact(intl, count, 100, true);
  if (count < 1_000_000) return formatCompact(intl, count, 1_000, false);
  let unit = 1_000_000;
  while (unit * 1_000 <= count) unit *= 1_000;
  return formatCompact(intl, count, unit / 10, true);
}
