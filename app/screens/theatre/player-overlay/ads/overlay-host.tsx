import { lazyComponent } from '#app/components';
import { ErrorBoundary } from '#app/telemetry';
import type { TheatreAdOverlaysProps } from './ad-overlays';

const AdOverlays = lazyComponent(async () => (await import('./ad-overlays')).TheatreAdOverlays);

/** The in-stream ad's overlay. If it fails, the ad plays on without it. */
export const TheatreAdOverlays = (props: TheatreAdOverlaysProps) => (
  <ErrorBoundary name="AdOverlays">
    <AdOverlays {...props} />
  </ErrorBoundary>
);
