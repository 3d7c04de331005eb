import { useEffect, useRef } from 'react';
import { useLatestRef } from '../hooks/latest-ref';
import { clock, lifecycle } from '../ports';
import { noop } from '../util';
import { type ReadResult, useFactRead } from './fact-read';
import { runAtSharedMoment } from './shared-moment';

/**
 * Calls `onReturn` with the time away when the app leaves the background. On iOS a system dialog only makes the app
 * "inactive", which doesn't count as away. On Android it does: a dialog puts the app in the background.
 */
export function useOnReturnFromBackground(onReturn: (awayMs: number) => void): void {
  const latest = useLatestRef(onReturn);
  useEffect(() => {
    let leftAt = lifecycle().getState() === 'background' ? clock().now() : null;
    const subscription = lifecycle().subscribe((state) => {
      if (state === 'background') {
        leftAt ??= clock().now();
      } else if (leftAt !== null) {
        const awayMs = clock().now() - leftAt;
        leftAt = null;
        latest.current(awayMs);
      }
    });
    return () => subscription.remove();
  }, [latest]);
}

/** A notification can bring the viewers of a large channel back at once. */
const RETURN_SPREAD_MS = 10_000;

/**
 * Calls `onReturn` at a random moment of the ten seconds after the app has left the background. For reading what the viewer may
 * have changed on another device, if no message tells of it.
 */
export function useSoonAfterReturn(onReturn: () => void): void {
  const latest = useLatestRef(onReturn);
  const cancelPlanned = useRef(noop);
  useOnReturnFromBackground(() => {
    cancelPlanned.current();
    cancelPlanned.current = runAtSharedMoment(0, RETURN_SPREAD_MS, () => latest.current());
  });
  useEffect(() => () => cancelPlanned.current(), []);
}

/** How old a page may be when the viewer returns to the app. */
const MAX_AGE_AFTER_AWAY_MS = 5 * 60_000;
/** How old a page may be after another screen or tab covered it: the viewer expects to find their place again. */
export const MAX_AGE_AFTER_COVER_MS = 60 * 60_000;

/**
 * Whether a page was read at least `maxAgeMs` ago. Nobody knows how old it is if the clock has been set back since: then it
 * counts as old. An infinite time is no time of the clock, but says that the page isn't old.
 */
function isOld(readAt: number, maxAgeMs: number): boolean {
  const ageMs = clock().now() - readAt;
  return ageMs >= maxAgeMs || (ageMs < 0 && Number.isFinite(readAt));
}

interface StaleRefresh {
  /** Whether the page is on screen, also while the app is in the background. */
  isShown: boolean;
  /** When the page was last read successfully, whoever asked for it. */
  readAt(): number;
  /** Zero refreshes the page whenever it shows again. */
  maxAgeAfterCoverMs?: number;
  /** Whether more than a list's first page has loaded. A refresh drops the rest, and with it the viewer's place. */
  hasFurtherPages?: boolean;
  /** Whether a refresh takes the viewer back to the top. Then a moment away from the app counts as a cover. */
  startsOver?: boolean;
  /** Reads the page again. It must let failures through, because a failed refresh is repeated while the page shows. */
  refresh(): Promise<ReadResult>;
}

/**
 * Refreshes a page that no push messages keep current, if it is old when the viewer looks at it again. A page that was
 * covered when they returned to the app refreshes once it shows.
 */
export function useStaleRefresh(page: StaleRefresh): void {
  const { isShown, refresh } = page;
  const latest = useLatestRef(page);
  const read = useFactRead(refresh);
  /** `maxAgeMs` limits the page's age when it next shows. */
  const own = useRef({ wasShown: false, maxAgeMs: Number.POSITIVE_INFINITY });
  useOnReturnFromBackground((awayMs) => {
    const { isShown, readAt, hasFurtherPages, startsOver } = latest.current;
    const keepsPlace = hasFurtherPages || (startsOver && awayMs < MAX_AGE_AFTER_AWAY_MS);
    const maxAgeMs = keepsPlace ? MAX_AGE_AFTER_COVER_MS : MAX_AGE_AFTER_AWAY_MS;
    if (!isShown) own.current.maxAgeMs = Math.min(own.current.maxAgeMs, maxAgeMs);
    else if (isOld(readAt(), maxAgeMs)) read.start();
  });
  useEffect(() => {
    if (!isShown) return;
    const { readAt, maxAgeAfterCoverMs = MAX_AGE_AFTER_COVER_MS } = latest.current;
    const { wasShown, maxAgeMs } = own.current;
    own.current = { wasShown: true, maxAgeMs: Number.POSITIVE_INFINITY };
    // A page may have loaded long before it first shows.
    const usualMs = maxAgeAfterCoverMs || (wasShown ? 0 : MAX_AGE_AFTER_COVER_MS);
    if (isOld(readAt(), Math.min(usualMs, maxAgeMs))) read.start();
    return () => {
      if (read.stop()) own.current.maxAgeMs = 0;
    };
  }, [isShown, latest, read]);
}
