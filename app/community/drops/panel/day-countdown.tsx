/*
 * Turns a day's window into a countdown text, and offers that text in a tooltip behind an info
 * button. `DayProgress` formats the text first and renders the button only if there is one. The
 * tooltip's visibility is the button's own state, and it ends with a second press or after
 * `TOOLTIP_MS`.
 */
import { useEffect, useState } from 'react';
import type { IntlShape } from 'react-intl';
import { Pressable, View } from 'react-native';
import { defineMessages, formatUnitDuration, IconNotificationInfoHollow, Tooltip } from '#app/components';
import { clock } from '#app/platform';
import { getWindowMinutesRemaining } from '../model';

const TOOLTIP_MS = 4000;

const messages = defineMessages({
  ends: { id: 'DailyDrop.dayEnds', defaultMessage: 'Day ends in {duration}' },
  opens: { id: 'DailyDrop.dayOpens', defaultMessage: 'Day opens in {duration}' },
});

export interface DayWindow {
  /** True once today's goal is reached: the tooltip then counts down to the next window. */
  goalMet: boolean;
  windowExpiresAt?: string | null;
  nextWindowStartsAt?: string | null;
}

export function formatDayWindowCountdown(
  intl: IntlShape,
  { goalMet, windowExpiresAt, nextWindowStartsAt }: DayWindow,
  now: number,
): string | undefined {
  // Before the goal is met the end of the current window counts, and afterwards the start of the
  // next one. A time that is absent, unreadable or already past gives null, and so no countdown.
  const minutes = getWindowMinutesRemaining(goalMet ? nextWindowStartsAt : windowExpiresAt, now);
  if (minutes === null) return undefined;
  // From an hour on, only whole hours are shown, rounded to the nearest: 59 stays 59 minutes, 89
  // becomes 1 hour and 90 becomes 2.
  const parts = minutes >= 60 ? { hours: Math.round(minutes / 60) } : { minutes };
  const duration = formatUnitDuration(intl.locale, parts, { style: 'narrow' });
  return intl.formatMessage(goalMet ? messages.opens : messages.ends, { duration });
}

/** An info button with a tooltip. Hidden from screen readers, which get `label` with the day's text. */
export function DayCountdownInfo({ label, testID }: { label: string; testID: string }) {
  const [isShown, setShown] = useState(false);
  // Each opening starts a new timer. The cleanup cancels it on an early close or an unmount;
  // otherwise a timer from the first opening could cut a second one short.
  useEffect(() => {
    if (!isShown) return;
    const timer = clock().setTimeout(() => setShown(false), TOOLTIP_MS);
    return () => clock().clearTimeout(timer);
  }, [isShown]);
  return (
    <View aria-hidden>
      <Tooltip label={label} visible={isShown} testID={`${testID}-tooltip`}>
        <Pressable
          accessibilityRole="button"
          accessibilityLabel={label}
          tabIndex={-1}
          hitSlop={8}
          onPress={() => setShown((shown) => !shown)}
          testID={testID}
        >
          <IconNotificationInfoHollow size={16} fillColor="textAlt2" />
        </Pressable>
      </Tooltip>
    </View>
  );
}
