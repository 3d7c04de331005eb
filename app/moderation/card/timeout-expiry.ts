import { useMemo, useReducer } from 'react';
import { clock, toPhoneTime, useDeadline } from '#app/platform';

export interface TimeoutLatch {
  key: string;
  channelID: string;
  expiresInMs: number;
}

/**
 * The end time of each timeout. A cached remaining time doesn't decrease, so it gives too late an end when it is read
 * again, or read late: the earliest end counts.
 */
const ends = new Map<string, number>();

export const timeoutLatchKey = (channelID: string, timeoutID: string): string => `${channelID}:${timeoutID}`;

const endOf = ({ key, expiresInMs }: TimeoutLatch): number => {
  const end = Math.min(ends.get(key) ?? Number.POSITIVE_INFINITY, clock().now() + expiresInMs);
  ends.set(key, end);
  return end;
};

/** Tracks which timeouts have expired since they were first seen. */
export function useTimeoutExpiryLatches(entries: readonly TimeoutLatch[]): {
  elapsedKeys: ReadonlySet<string>;
} {
  const [, wake] = useReducer((count: number) => count + 1, 0);
  const now = clock().now();
  const waits = entries.map((entry) => ({ key: entry.key, end: endOf(entry) }));
  const next = Math.min(...waits.filter(({ end }) => end > now).map(({ end }) => end));
  useDeadline(Number.isFinite(next) ? next : null, wake);
  return { elapsedKeys: new Set(waits.filter(({ end }) => end <= now).map(({ key }) => key)) };
}

export interface TimeoutDetails {
  id: string;
  expiresInMs?: number | null;
  expiresAt?: string | null;
}

function remainingOf({ expiresInMs, expiresAt }: TimeoutDetails): number | null {
  if (expiresInMs != null) return expiresInMs;
  const left = toPhoneTime(Date.parse(expiresAt ?? '')) - clock().now();
  return Number.isNaN(left) ? null : left;
}

/** Whether a timeout has expired by the local clock; the service sends no event for that. */
export function useViewerCardTimeoutExpired(
  channelID: string | null | undefined,
  details: TimeoutDetails | null | undefined,
): boolean {
  const { id } = details ?? {};
  const remaining = useMemo(() => (details ? remainingOf(details) : null), [details]);
  const key = timeoutLatchKey(channelID ?? '', id ?? '');
  const isRunning = remaining !== null && remaining > 0;
  const latches = isRunning ? [{ key, channelID: channelID ?? '', expiresInMs: remaining }] : [];
  const { elapsedKeys } = useTimeoutExpiryLatches(latches);
  return remaining !== null && (remaining <= 0 || elapsedKeys.has(key));
}
