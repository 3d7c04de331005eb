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

/** The host prepares its measurement when it is first asked for; that should not wait for the first ad. */
export function useWarmAdMeasurement(controller: AdViewability = hostAdViewability): void {
  useEffect(() => {
    const timer = clock().setTimeout(() => {
      controller.isMeasurementAvailable().catch(() => {});
    }, 0);
    return () => clock().clearTimeout(timer);
  }, [controller]);
}
