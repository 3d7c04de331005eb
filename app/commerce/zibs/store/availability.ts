import { useEffect, useRef } from 'react';
import { usePlatformOrNull } from '#app/platform';
import { balanceOf, productsOf, type ZibsOffersAnswer } from '../query';

function reasonOf(data: ZibsOffersAnswer | undefined): string | null {
  if (productsOf(data).length === 0) return 'Zibs products missing';
  return balanceOf(data) === null ? 'Zibs balance missing' : null;
}

/** Reports whether the store has anything to sell, and again whenever that changes. */
export function useZibsStoreAvailability(data: ZibsOffersAnswer | undefined, enabled: boolean): void {
  const analytics = usePlatformOrNull()?.analytics;
  const reason = reasonOf(data);
  const reported = useRef<string | null>(undefined);
  useEffect(() => {
    if (!analytics || !enabled || reported.current === reason) return;
    reported.current = reason;
    analytics.trackAvailability({
      name: 'ZibsStore',
      category: 'monetization',
      is_available: !reason,
      ...(reason && { reason }),
    });
  }, [analytics, enabled, reason]);
}
