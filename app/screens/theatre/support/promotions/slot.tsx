import { lazyComponent } from '#app/components';
import { useIsAdPlaying, useIsDisplayAdShowing } from '#app/player';
import { ErrorBoundary } from '#app/telemetry';
import { useTheatreSelector } from '#app/theatre-session';
import { useOffersMakeWay } from '../../layout';
import { useTheatrePromoBanner } from './use-promo-banner';

const TheatrePromoBanner = lazyComponent(async () => (await import('./banner')).TheatrePromoBanner);

/**
 * The promo banner above the player, or as an overlay on a landscape video. It makes way for ads, controls, trays and,
 * on a low stage, for whatever else needs the room.
 */
export function PromoBannerSlot({ variant }: { variant?: 'overlay' }) {
  const banner = useTheatrePromoBanner();
  const adIsPlaying = useIsAdPlaying();
  const coversDisplayAd = useIsDisplayAdShowing() && variant === 'overlay';
  // An open tray leaves a landscape video little more than the banner's height.
  const isInTheWay = useTheatreSelector(
    (state) => variant === 'overlay' && (state.controlsVisible || state.isAnyChatTrayOpen),
  );
  const makesWay = useOffersMakeWay();
  if (!banner) return null;
  return (
    <ErrorBoundary name="TheatrePromoBanner">
      <TheatrePromoBanner
        {...banner}
        variant={variant}
        hidden={adIsPlaying || coversDisplayAd || isInTheWay || makesWay}
      />
    </ErrorBoundary>
  );
}
