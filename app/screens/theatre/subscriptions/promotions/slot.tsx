import { lazyComponent } from '#app/components';
import { ErrorBoundary } from '#app/telemetry';
import { useTheatrePromoBanner } from './use-promo-banner';

const TheatrePromoBanner = lazyComponent(async () => (await import('./theatre-banner')).TheatrePromoBanner);

/** Announces the channel's promotion over the video. */
export function PromoBannerSlot() {
  const banner = useTheatrePromoBanner();
  return (
    banner && (
      <ErrorBoundary name="TheatrePromoBanner">
        <TheatrePromoBanner {...banner} />
      </ErrorBoundary>
    )
  );
}
