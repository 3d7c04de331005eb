import { useState } from 'react';
import { clock, toPhoneTime, useTicks } from '#app/platform';

const TICK_MS = 30_000;

/** The whole seconds left to save a streak, or null without an end. Lags the true time by up to 30 s. */
export function useWatchStreakRecoverySecondsRemaining(expiresAt: string | null): number | null {
  const [now, setNow] = useState(() => clock().now());
  const end = toPhoneTime(Date.parse(expiresAt ?? ''));
  const seconds = Number.isNaN(end) ? null : Math.max(0, Math.round((end - now) / 1000));
  const isRunning = Boolean(seconds);
  useTicks(isRunning ? TICK_MS : null, () => setNow(clock().now()));
  return seconds;
}
