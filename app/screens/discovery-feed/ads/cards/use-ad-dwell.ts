import { useEffect } from 'react';
import { clock, useLatestRef } from '#app/platform';

/** How long a display ad must be on screen to count as seen. */
export const DISPLAY_AD_DWELL_SECONDS = 4;

interface AdDwell {
  armed: boolean;
  dwellMs: number;
  onDwellElapsed?(): void;
}

/** Calls back once `armed` has held for `dwellMs` without a break. */
export function useAdDwell({ armed, dwellMs, onDwellElapsed }: AdDwell): void {
  const latest = useLatestRef(onDwellElapsed);
  useEffect(() => {
    if (!armed) return;
    const timer = clock().setTimeout(() => latest.current?.(), dwellMs);
    return () => clock().clearTimeout(timer);
  }, [armed, dwellMs, latest]);
}
