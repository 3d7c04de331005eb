import { useIntl } from 'react-intl';
import { formatClockTime, useUses24HourClock } from '#app/host';

/** Formats a time of day as the phone's clock shows it: "21:05" or "9:05 PM". */
export function useFormatTime(): (time: string | number | Date) => string {
  const intl = useIntl();
  const uses24HourClock = useUses24HourClock();
  return (time) => formatClockTime(new Date(time).getTime(), intl, uses24HourClock, { keepDayPeriod: true });
}
