import { useOnReturnFromBackground } from '#app/platform';

/** A feed that last loaded this long ago reloads when the viewer returns to the app. */
export const FEED_STALE_MS = 5 * 60_000;

/** Checks once on each return from the background. `feedShown` must not depend on the app's own state. */
export function useFeedStaleRefresh({
  enabled,
  feedShown,
  isStale,
  refresh,
}: {
  enabled: boolean;
  feedShown: boolean;
  isStale(): boolean;
  refresh(): void;
}): void {
  useOnReturnFromBackground(() => {
    if (enabled && feedShown && isStale()) refresh();
  });
}
