/*
 * Provides the sleep timer's row for a settings page and the sub-page behind it. Both rest on one
 * shared value, `endsAt` in `useSleepTimer`: the moment at which the timer ends, or null when none
 * is set. The sub-page writes it and the row turns it into the time left. Stopping the video is
 * not done here.
 */
import { type IntlShape, useIntl } from 'react-intl';
import {
  CoreText,
  defineMessages,
  IconTimer,
  SettingsDisclosure,
  SettingsListItem,
  SettingsSectionCard,
} from '#app/components';
import { clock, DEBUG_TOOLS_ENABLED, useNow } from '#app/platform';
import { useSleepTimer } from '#app/player';
import { ROW_ICON } from './layout';

const messages = defineMessages({
  title: { id: '1C1M7n', defaultMessage: 'Sleep Timer' },
  hint: {
    id: 'z+kpJ2',
    defaultMessage: 'Set a duration that the video will play before automatically stopping.',
  },
  hoursLeft: { id: 'Be8m0e', defaultMessage: '{hours}h {minutes}m remaining' },
  minutesLeft: { id: 'NW1BF+', defaultMessage: '{minutes}m remaining' },
  secondsLeft: { id: 'X+q4mz', defaultMessage: '<1m remaining' },
  turnOff: { id: 'xttLre', defaultMessage: 'Turn Off Timer' },
  turnOffLabel: { id: '5nbElR', defaultMessage: 'Turn Off Timer' },
  debugOnly: { id: 'CBb3x3', defaultMessage: '(Debug Only)' },
  second: { id: 'SleepTimer.seconds', defaultMessage: '{count, plural, one {# second} other {# seconds}}' },
  minute: { id: 'SleepTimer.minutes', defaultMessage: '{count, plural, one {# minute} other {# minutes}}' },
  hour: { id: 'SleepTimer.hours', defaultMessage: '{count, plural, one {# hour} other {# hours}}' },
});

/**
 * The unit names are also keys of `messages`, which is how an option finds its plural text.
 */
const UNIT_MS = { second: 1000, minute: 60_000, hour: 3_600_000 };

/**
 * Each product of count and unit must be unique, because the duration in milliseconds is the row's
 * key and test ID. A 60 minute entry would clash with the 1 hour one.
 */
const OPTIONS: readonly { count: number; unit: keyof typeof UNIT_MS; debugOnly?: boolean }[] = [
  { count: 10, unit: 'second', debugOnly: true },
  { count: 15, unit: 'minute' },
  { count: 30, unit: 'minute' },
  { count: 45, unit: 'minute' },
  { count: 1, unit: 'hour' },
  { count: 2, unit: 'hour' },
  { count: 4, unit: 'hour' },
];

/**
 * Rounds down to whole minutes. 5,400,000 ms is 1 hour and 90 % 60 = 30 minutes, so it reads "1h
 * 30m remaining"; 2,700,000 ms has no full hour and reads "45m remaining".
 */
function subtitleOf(formatMessage: IntlShape['formatMessage'], remainingMs: number): string {
  // Covers both no timer, passed as 0, and an end time that has already gone by, which gives a
  // negative rest.
  if (remainingMs <= 0) return formatMessage(messages.hint);
  if (remainingMs < UNIT_MS.minute) return formatMessage(messages.secondsLeft);
  const hours = Math.floor(remainingMs / UNIT_MS.hour);
  const minutes = Math.floor(remainingMs / UNIT_MS.minute) % 60;
  return formatMessage(hours > 0 ? messages.hoursLeft : messages.minutesLeft, { hours, minutes });
}

/** The row that opens the sleep timer's page, and shows the time left while a timer runs. */
export function SleepTimerEntryRow({ onPress }: { onPress(): void }) {
  const { formatMessage } = useIntl();
  const { endsAt } = useSleepTimer();
  const now = useNow(UNIT_MS.second);
  return (
    <SettingsListItem
      icon={<IconTimer {...ROW_ICON} />}
      title={formatMessage(messages.title)}
      subtitle={subtitleOf(formatMessage, endsAt === null ? 0 : endsAt - now)}
      trailingElement={<SettingsDisclosure />}
      onPress={onPress}
      testID="playback-sleep-timer-entry"
    />
  );
}

/** The sleep timer's page of a `PagedSettingsSheet`. `SleepTimerEntryRow` opens it. */
export const useSleepTimerPage = () => ({
  title: useIntl().formatMessage(messages.title),
  // The content is a component rather than inline markup with hooks, because `PagedSettingsSheet`
  // calls this function only while the page shows, and hooks must not run conditionally.
  content: (onDone: () => void) => <SleepTimerSubview onDone={onDone} />,
});

/** Offers the durations or, while a timer runs, turning it off. */
function SleepTimerSubview({ onDone }: { onDone(): void }) {
  const { formatMessage } = useIntl();
  // Selects a boolean instead of the time, as the page only needs to know which of its two lists
  // to show.
  const isRunning = useSleepTimer((state) => state.endsAt !== null);
  // Null turns the timer off and a number sets its end. Either way the viewer returns to the main
  // page.
  function choose(endsAt: number | null): void {
    useSleepTimer.setState({ endsAt });
    onDone();
  }
  const debugMark = (
    <CoreText type="caption" color="alt-2">
      {formatMessage(messages.debugOnly)}
    </CoreText>
  );
  return (
    <SettingsSectionCard testID="playback-sleep-timer">
      {isRunning ? (
        <SettingsListItem
          title={formatMessage(messages.turnOff)}
          accessibilityLabel={formatMessage(messages.turnOffLabel)}
          onPress={() => choose(null)}
          testID="playback-sleep-timer-off"
        />
      ) : (
        OPTIONS.filter(({ debugOnly }) => DEBUG_TOOLS_ENABLED || !debugOnly).map(
          ({ count, unit, debugOnly }) => {
            const durationMs = count * UNIT_MS[unit];
            // The end is computed on the press, so time spent on this page does not shorten the
            // timer. For 15 minutes, 900,000 ms is added to the clock's current time.
            return (
              <SettingsListItem
                key={durationMs}
                title={formatMessage(messages[unit], { count })}
                trailingElement={debugOnly && debugMark}
                onPress={() => choose(clock().now() + durationMs)}
                testID={`playback-sleep-timer-${durationMs}`}
              />
            );
          },
        )
      )}
    </SettingsSectionCard>
  );
}
