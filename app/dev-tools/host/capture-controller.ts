import { useEffect } from 'react';
import { useCanReachDevTools } from '#app/platform';
import { setKavelCaptureEnabled } from '#app/telemetry';

// Every surface has a controller, and capture lasts until the last one unmounts.
let mounted = 0;

/** Captures analytics events while the viewer can reach the developer tools. */
export function KavelDebugCaptureController(): null {
  const canReach = useCanReachDevTools();
  useEffect(() => {
    mounted++;
    setKavelCaptureEnabled(canReach);
    return () => {
      mounted--;
      if (mounted === 0) setKavelCaptureEnabled(false);
    };
  }, [canReach]);
  return null;
}
