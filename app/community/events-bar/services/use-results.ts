/*
 * Gives poll and prediction results a fixed time in the bar and a common text. The first sighting
 * of an id sets its end; repeats reuse that end for both the countdown and the removal timer.
 */
import { useState } from 'react';
import { useIntl } from 'react-intl';
import { defineMessages } from '#app/components';
import { clock } from '#app/platform';
import {
  ENDED_LIFETIME_SECONDS,
  type EventsBarInput,
  type PushOptions,
  pushEvent,
  useEventsBarDispatch,
} from '../store';
import { useCountdownCompletion } from './use-countdown-completion';

const messages = defineMessages({
  results: { id: 'EventsBar.results', defaultMessage: 'Results: {outcome} ({percent})' },
});

/** Shows the results of polls and predictions. Each stays for its kind's time, counted from when it was first seen. */
export function useResults() {
  const intl = useIntl();
  const dispatch = useEventsBarDispatch();
  const { complete, completeAt } = useCountdownCompletion();
  // Ends are kept after removal, since they are what stops a repeated message from reviving an old
  // result.
  const [endsById] = useState(() => new Map<string, number>());

  return {
    remove: complete,
    winnerText: (outcome: string, percent: number): string =>
      intl.formatMessage(messages.results, {
        outcome,
        percent: intl.formatNumber(percent / 100, { style: 'percent', maximumFractionDigits: 0 }),
      }),
    show(input: EventsBarInput<'poll' | 'prediction'>, options?: PushOptions): void {
      const durationMs = ENDED_LIFETIME_SECONDS[input.type] * 1000;
      const now = clock().now();
      // With a lifetime of 30,000 ms, a result first seen at 1,000,000 ends at 1,030,000. A repeat
      // at 1,010,000 keeps that end, and one at 1,030,000 is dropped.
      const endsAtMs = endsById.get(input.id) ?? now + durationMs;
      if (now >= endsAtMs) return;
      endsById.set(input.id, endsAtMs);
      completeAt(input.id, endsAtMs);
      dispatch(
        pushEvent({ ...input, countdown: { startTimeMs: endsAtMs - durationMs, durationMs } }, options),
      );
    },
  };
}
