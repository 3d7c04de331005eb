import type { IntlShape } from 'react-intl';
import { formatDuration } from '#app/components';

/** The time left as text: "4:05", or "1:02:05" from an hour on. */
export function countdownText(intl: IntlShape, seconds: number): string {
  const total = Math.max(0, Math.floor(seconds));
  const [hours, minutes] = [Math.floor(total / 3600), Math.floor((total % 3600) / 60)];
  const parts = hours > 0 ? [hours, minutes, total % 60] : [minutes, total % 60];
  return parts
    .map((part, index) =>
      intl.formatNumber(part, { useGrouping: false, minimumIntegerDigits: index ? 2 : 1 }),
    )
    .join(':');
}

/** The time left for screen readers, in whole minutes so that labels don't change every second. */
export function spokenTimeRemaining(intl: IntlShape, seconds: number | null | undefined): string | undefined {
  if (!seconds || seconds < 0) return undefined;
  return formatDuration(intl, Math.max(1, Math.round(seconds / 60)) * 60, { largestUnit: 'hour' });
}
