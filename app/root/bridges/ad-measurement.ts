import { useEffect } from 'react';
import { bindHostModule } from '#app/host';
import { clock } from '#app/platform';

interface AdViewability {
  isMeasurementAvailable(): Promise<boolean>;
}

const hostAdViewability = bindHostModule<AdViewability>({
  name: 'VexoraAdViewability',
  methods: ['isMeasurementAvailable'],
  substitute: { isMeasurementAvailable: async () => false },
});

/** Warms up the host's ad measurement, which initializes on first use, ahead of the first ad. */
export function useWarmAdMeasurement(controller: AdViewability = hostAdViewability): void {
  useEffect(() => {
    const timer = clock().setTimeout(() => {
      controller.isMeasurementAvailable().catch(() => {});
    }, 0);
    return () => clock().clearTimeout(timer);
  }, [controller]);
}
