import { useEffect, useState } from 'react';
import { BUNDLE_EVAL_START, clock } from '#app/platform';
import { hasTheatreSurfaceBeenActive, isTheatreSurfaceActive } from '#app/theatre-session/entry';

export const FEED_COLD_LOAD_DEFER_FALLBACK_MS = 6000;

/** Latches to true once the value has been true. */
export function useMountOnce(value: boolean): boolean {
  const [wasTrue, setTrue] = useState(value);
  if (value && !wasTrue) setTrue(true);
  return value || wasTrue;
}

/**
 * Defers the feed's first load when the app was launched into another surface, until the viewer reaches the
 * feed. A feed that is visible all along waits a few seconds at most.
 */
export function useDeferFeedColdLoad({
  isLaunchDestination,
  launchConsumed,
  feedVisible,
  mountedAfterCover,
  hostReportsCover,
}: {
  isLaunchDestination: boolean | undefined;
  launchConsumed: boolean;
  feedVisible: boolean;
  mountedAfterCover: boolean;
  hostReportsCover: boolean;
}): boolean {
  const [isEligible] = useState(!hostReportsCover && isLaunchDestination === false && !launchConsumed);
  // Before the feed mounted, the viewer may have closed the surface that the app was launched into. A profile or a screen of the
  // host's, such as a past broadcast, is only known by the time that has passed.
  const [hasReturned] = useState(
    () =>
      mountedAfterCover ||
      (!isTheatreSurfaceActive() &&
        (hasTheatreSurfaceBeenActive() ||
          clock().now() - BUNDLE_EVAL_START > FEED_COLD_LOAD_DEFER_FALLBACK_MS)),
  );
  const wasHidden = useMountOnce(!feedVisible || hasReturned);
  const isShownAgain = useMountOnce(wasHidden && feedVisible);
  const [isOverdue, setOverdue] = useState(false);
  const isTimed = isEligible && !wasHidden && !isShownAgain;
  useEffect(() => {
    if (!isTimed) return;
    const timer = clock().setTimeout(() => setOverdue(true), FEED_COLD_LOAD_DEFER_FALLBACK_MS);
    return () => clock().clearTimeout(timer);
  }, [isTimed]);
  return isEligible && !launchConsumed && !isShownAgain && !isOverdue;
}
