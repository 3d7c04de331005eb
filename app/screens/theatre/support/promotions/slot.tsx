import { lazyComponent } from '#app/components';
import { useControllerState } from '#app/platform';
import { adState, sdaState } from '#app/player';
import { ErrorBoundary } from '#app/telemetry';
import { useTheatreSelector } from '#app/theatre-session';
import { useOffersMakeWay } from '../../layout';
import { useTheatrePromoBanner } from './use-promo-banner';

const TheatrePromoBanner = lazyComponent(async () => (await import('./banner')).TheatrePromoBanner);

const isAdPlaying = () => adState.getState().playing;
const isDisplayAdLive = () => sdaState.getState().active;

/**
 * The promo banner above the player, or as an overlay on a landscape video. It makes way for ads, for controls and,
 * on a low stage, for whatever else needs the room.
 */
export function PromoBannerSlot({ variant }: { variant?: 'overlay' }) {
  const banner = useTheatrePromoBanner();
  const adIsPlaying = useControllerState(adState, isAdPlaying);
  const coversDisplayAd = useControllerState(sdaState, isDisplayAdLive) && variant === 'overlay';
  const isUnderControls = useTheatreSelector((state) => variant === 'overlay' && state.controlsVisible);
  const makesWay = useOffersMakeWay();
  if (!banner) return null;
  return (
    <ErrorBoundary name="TheatrePromoBanner">
      <TheatrePromoBanner
        {...banner}
        variant={variant}
        hidden={adIsPlaying || coversDisplayAd || isUnderControls || makesWay}
      />
    </ErrorBoundary>
  );
}
