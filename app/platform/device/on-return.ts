import { useEffect, useRef } from 'react';
import { useLatestRef } from '../hooks/latest-ref';
import { clock, lifecycle } from '../ports';

/**
 * Calls `onReturn` with the time away when the app leaves the background. A system dialog only makes the app
 * "inactive", which doesn't count as away.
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

/** How old a page may be when the viewer returns to the app. */
const MAX_AGE_AFTER_AWAY_MS = 5 * 60_000;
/** How old a page may be after another screen or tab covered it: the viewer expects to find their place again. */
const MAX_AGE_AFTER_COVER_MS = 60 * 60_000;

interface StaleRefresh {
  /** Whether the page is on screen, also while the app is in the background. */
  isShown: boolean;
  /** When the page was last read. By default, when it mounted or was last refreshed here. */
  readAt?(): number;
  /** Zero refreshes the page whenever it shows again. */
  maxAgeAfterCoverMs?: number;
  refresh(): void;
}

/**
 * Refreshes a page that no push messages keep current, if it is old when the viewer looks at it again. A page that was
 * covered when they returned to the app refreshes once it shows.
 */
export function useStaleRefresh(page: StaleRefresh): void {
  const { isShown, maxAgeAfterCoverMs = MAX_AGE_AFTER_COVER_MS } = page;
  const latest = useLatestRef(page);
  const own = useRef({ readAt: clock().now(), wasShown: false, returnedUnseen: false });
  const refreshIfOlder = (maxAgeMs: number) => {
    const now = clock().now();
    const readAt = latest.current.readAt?.() ?? own.current.readAt;
    if (now - readAt < maxAgeMs) return;
    own.current.readAt = now;
    latest.current.refresh();
  };
  useOnReturnFromBackground(() => {
    if (latest.current.isShown) refreshIfOlder(MAX_AGE_AFTER_AWAY_MS);
    else own.current.returnedUnseen = true;
  });
  const onShown = useLatestRef(() => {
    const { wasShown, returnedUnseen } = own.current;
    own.current.wasShown = true;
    own.current.returnedUnseen = false;
    // A page may have loaded long before it first shows.
    const maxAgeMs = wasShown ? maxAgeAfterCoverMs : MAX_AGE_AFTER_COVER_MS;
    refreshIfOlder(returnedUnseen ? Math.min(MAX_AGE_AFTER_AWAY_MS, maxAgeMs) : maxAgeMs);
  });
  useEffect(() => {
    if (isShown) onShown.current();
  }, [isShown, onShown]);
}
