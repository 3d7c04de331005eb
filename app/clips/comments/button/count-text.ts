import type { Localisation } from '#app/components';

function formatCompact(intl: Localisation, count: number, step: number, digits: number): string {
  return intl.formatNumber(Math.floor(count / step) * step, {
    notation: 'compact',
    compactDisplay: 'short',
    minimumFractionDigits: digits,
    maximumFractionDigits: digits,
  });
}

/** A count for the button, always rounded down: "999", "1.0K", "10K", "12.3M". */
export function formatCommentCount(intl: Localisation, count: number): string {
  if (!Number.isFinite(count)) return formatCompact(intl, 0, 1, 0);
  if (count < 1_000) return formatCompact(intl, count, 1, 0);
  if (count < 10_000) return formatCompact(intl, count, 100, 1);
  if (count < 1_000_000) return formatCompact(intl, count, 1_000, 0);
  let unit = 1_000_000;
  while (unit * 1_000 <= count) unit *= 1_000;
  return formatCompact(intl, count, unit / 10, 1);
}
