import { useSyncExternalStore } from 'react';
import type { IntlShape } from 'react-intl';
import { createListeners, lifecycle, type Subscription } from '#app/platform';
import { bindHostModule } from './binding';

/** The system's settings. */
const prefs = bindHostModule({
  name: 'VexoraSystemPrefs',
  methods: { uses24HourClock: 'boolean' },
  substitute: {
    /** Null counts as true. */
    uses24HourClock: (): boolean | null => null,
  },
});

let listeners = createListeners();
let cached: boolean | undefined;
let appStateSubscription: Subscription | undefined;

const readHost = (): boolean => prefs.uses24HourClock() !== false;

function getSnapshot(): boolean {
  cached ??= readHost();
  return cached;
}

// Read the setting again when the app becomes active: the viewer has to leave the app to change it.
function subscribe(listener: () => void): () => void {
  const subscription = listeners.add(listener);
  appStateSubscription ??= lifecycle().subscribe((state) => {
    if (state !== 'active') return;
    const before = cached;
    cached = readHost();
    if (cached !== before) listeners.notify();
  });
  return () => {
    subscription.remove();
    if (listeners.size > 0) return;
    appStateSubscription?.remove();
    appStateSubscription = undefined;
    cached = undefined;
  };
}

/** Whether the system shows times as "21:05" rather than "9:05 PM". */
export const useUses24HourClock = (): boolean => useSyncExternalStore(subscribe, getSnapshot, getSnapshot);

export const getUses24HourClock = (): boolean => (listeners.size > 0 ? getSnapshot() : readHost());

export function __resetSystemClockForTests(): void {
  listeners = createListeners();
  appStateSubscription?.remove();
  appStateSubscription = undefined;
  cached = undefined;
}

/** Matches a time from its first digit to its last: ASCII, Arabic-Indic and extended Arabic-Indic digits. */
const FROM_FIRST_TO_LAST_DIGIT = /[0-9\u0660-\u0669\u06f0-\u06f9](?:.*[0-9\u0660-\u0669\u06f0-\u06f9])?/s;

/** The time of day. The 12-hour clock goes without "AM" or "PM" unless asked, where a line has no room for it. */
export function formatClockTime(
  epochMs: number,
  intl: Pick<IntlShape, 'formatTime'>,
  is24Hour: boolean,
  { keepDayPeriod = false }: { keepDayPeriod?: boolean } = {},
): string {
  if (is24Hour) {
    return intl.formatTime(epochMs, { hour: '2-digit', minute: '2-digit', hourCycle: 'h23' });
  }
  const text = intl.formatTime(epochMs, { hour: 'numeric', minute: '2-digit', hourCycle: 'h12' });
  return keepDayPeriod ? text : (FROM_FIRST_TO_LAST_DIGIT.exec(text)?.[0] ?? text);
}
