import { useMemo } from 'react';
import { useMountedRef, usePlatformOrNull } from '#app/platform';

/** Tools for what follows a purchase, whose response may come after the calling sheet has gone. */
export function usePurchaseAftermath() {
  const analytics = usePlatformOrNull()?.analytics;
  const mounted = useMountedRef();
  return useMemo(
    () => ({
      isMounted: () => mounted.current,
      /** Runs a callback now. A throw or a rejection is reported, and can't turn a purchase into a failure. */
      async safely(step: (() => unknown) | undefined): Promise<void> {
        try {
          await step?.();
        } catch (error) {
          analytics?.trackClientError(error);
        }
      },
    }),
    [analytics, mounted],
  );
}
