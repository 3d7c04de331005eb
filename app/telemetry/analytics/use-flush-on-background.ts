import { useEffect } from 'react';
import { lifecycle } from '#app/platform';

/** Uploads what is queued whenever the app leaves the foreground: it may not come back. */
export function useFlushAnalyticsOnBackground(
  getClient: () => { flush?(): unknown } | null | undefined,
): void {
  useEffect(() => {
    const subscription = lifecycle().subscribe((state) => {
      if (state !== 'active') getClient()?.flush?.();
    });
    return () => subscription.remove();
  }, [getClient]);
}
