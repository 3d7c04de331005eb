import { useEffect } from 'react';
import { clock, noop } from '#app/platform';
import { type AdViewabilityController, adViewability } from '#app/player/ads';

/** Warms up the host's ad measurement, which initializes on first use, ahead of the first ad. */
export function useWarmAdMeasurement(
  controller: Pick<AdViewabilityController, 'isMeasurementAvailable'> = adViewability,
): void {
  useEffect(() => {
    const timer = clock().setTimeout(() => {
      controller.isMeasurementAvailable().catch(noop);
    }, 0);
    return () => clock().clearTimeout(timer);
  }, [controller]);
}
