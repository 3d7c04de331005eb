import { useEffect, useRef } from 'react';
import { sprig } from '#app/host';
import { clock, lifecycle, useControllerState } from '#app/platform';

const DWELL_MS = 5000;

const isAppActive = () => lifecycle().getState() === 'active';

/** Tells the survey service, once per mount, that the viewer has stayed on the feed without a break. */
export function useHomeFeedSprigTimer(active: boolean): void {
  const isCounting = useControllerState(lifecycle(), isAppActive) && active;
  const hasFired = useRef(false);
  useEffect(() => {
    if (!isCounting || hasFired.current) return;
    const timer = clock().setTimeout(() => {
      hasFired.current = true;
      sprig.trackEventForSurvey('qv_home_5', {});
    }, DWELL_MS);
    return () => clock().clearTimeout(timer);
  }, [isCounting]);
}
