import { lazyComponent } from '#app/components';
import { useIsAdPlaying, useIsCasting, useIsDisplayAdShowing } from '#app/player';
import { ErrorBoundary } from '#app/telemetry';
import { useTheatreSelector } from '#app/theatre-session';
import { useIsCalloutShown, useRoomFor } from '../../layout';
import { useLiveTheatre } from '../../state';
import { useTheatrePromoBanner } from './use-promo-banner';

const TheatrePromoBanner = lazyComponent(async () => (await import('./banner')).TheatrePromoBanner);

/**
 * The promo banner above the player, or as an overlay on a landscape video. It makes way for ads, controls, captions and
 * trays, and shows only on a stage with room to spare.
 */
export function PromoBannerSlot({ variant }: { variant?: 'overlay' }) {
  const banner = useTheatrePromoBanner();
  const adIsPlaying = useIsAdPlaying();
  const coversDisplayAd = useIsDisplayAdShowing() && variant === 'overlay';
  const { isAudioOnly, isChatOnly } = useLiveTheatre('playback');
  const isCasting = useIsCasting();
  // An open tray leaves a landscape video little more than the banner's height.
  const coversSomething = useTheatreSelector(
    (state) =>
      state.controlsVisible || state.isAnyChatTrayOpen || (state.captionsEnabled && state.captionsAvailable),
  );
  const isCalloutShown = useIsCalloutShown();
  // Without a picture the controls stay up.
  const isInTheWay =
    variant === 'overlay' && (coversSomething || isCalloutShown || isAudioOnly || isChatOnly || isCasting);
  const hasRoom = useRoomFor('isRoomy');
  if (!banner) return null;
  return (
    <ErrorBoundary name="TheatrePromoBanner">
      <TheatrePromoBanner
        {...banner}
        variant={variant}
        hidden={adIsPlaying || coversDisplayAd || isInTheWay || !hasRoom}
      />
    </ErrorBoundary>
  );
}
