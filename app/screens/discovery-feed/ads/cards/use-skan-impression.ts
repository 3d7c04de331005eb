import { useEffect } from 'react';
import type { AdSkanController, SkanMetadata } from '#app/player';

/** Keeps an install-attribution impression open while an app-install ad is shown. */
export function useSkanImpression(
  metadata: SkanMetadata | undefined,
  active: boolean,
  controller: Pick<AdSkanController, 'startSKAdImpression' | 'endSKAdImpression'>,
): void {
  useEffect(() => {
    if (!active || !metadata) return;
    controller.startSKAdImpression(metadata);
    return () => controller.endSKAdImpression();
  }, [metadata, active, controller]);
}
