import { useMemo, useState } from 'react';
import { useViewerVisit } from '../viewer';

/** For `useLastKnown`: nothing in the value is a viewer's own, so it stays for the next one. */
export const keepForNextViewer = <T>(value: T): T => value;

/**
 * The value, and while there is none the last one of the same key, such as a channel's login. For data that a query
 * doesn't have while it loads again or after it has failed. Pass the same object for as long as nothing has changed.
 *
 * Unlike the query's `previousData`, it never shows one viewer's data to the next, but for what `withoutViewer` leaves.
 */
export function useLastKnown<T extends object>(
  key: string,
  value: T | null | undefined,
  withoutViewer?: (value: T) => T,
): T | undefined {
  const visit = useViewerVisit();
  const [held, setHeld] = useState({ key, value, visit, isGone: !value });
  let last = held;
  if (!value) last = held.isGone ? held : { ...held, isGone: true };
  else if (held.isGone || key !== held.key) last = { key, value, visit, isGone: false };
  // Right after a log-out a query still has the former viewer's data, which can even change. It stays theirs until it is
  // gone.
  else if (value !== held.value) last = { ...held, value };
  if (last !== held) setHeld(last);
  const isOwn = last.visit === visit;
  const known = useMemo(
    () => last.value && (isOwn ? last.value : withoutViewer?.(last.value)),
    [last.value, isOwn, withoutViewer],
  );
  return value ?? (last.key === key && known ? known : undefined);
}
