import { useReducer } from 'react';
import { type IntlShape, useIntl } from 'react-intl';
import { type EventsBarCountdown, remainingMs } from '#app/community/events-bar';
import { CoreText, formatDigitalDuration } from '#app/components';
import { clock, useTicks } from '#app/platform';

/** Formats a countdown in whole seconds, rounded up: "60", "9". Above a minute it is a clock: "1:01". */
export function formatPillCountdown(intl: Pick<IntlShape, 'locale' | 'formatNumber'>, ms: number): string {
  const seconds = Math.ceil(ms / 1000);
  return seconds <= 60
    ? intl.formatNumber(seconds)
    : formatDigitalDuration(intl.locale, seconds, { unpaddedLeading: true });
}

/** The time left. Re-renders as each whole second runs out, until the end. */
function useRemainingMs(countdown: EventsBarCountdown): number {
  const [, tick] = useReducer((ticks: number) => ticks + 1, 0);
  const ms = remainingMs(countdown, clock().now());
  useTicks(ms > 0 ? ms % 1000 || 1000 : null, tick);
  return ms;
}

export function PillCountdown({ countdown }: { countdown: EventsBarCountdown }) {
  const text = formatPillCountdown(useIntl(), useRemainingMs(countdown));
  return (
    <CoreText type="caption" color="overlay" tabularNums testID="events-bar-pill-countdown">
      {text}
    </CoreText>
  );
}
