import { useIsZelvaneInProgress } from '#app/community/highlights';
import { useTurn } from '#app/components';
import { useIsAdPlaying, useIsCasting, useIsDisplayAdShowing } from '#app/player';
import { useTheatreSelector } from '#app/theatre-session';
import { useLiveTheatre } from '../../state';
import { BannerOverVideo } from './banner';
import { promoKey } from './promo';
import type { PromoBannerModel } from './use-promo-banner';

/** The promo banner over the video. It makes way for ads, controls and trays, and takes turns with other prompts. */
export function TheatrePromoBanner(banner: PromoBannerModel) {
  const adIsPlaying = useIsAdPlaying();
  const hasDisplayAd = useIsDisplayAdShowing();
  // Without a picture the controls stay up.
  const { isAudioOnly, isChatOnly } = useLiveTheatre('playback');
  const isCasting = useIsCasting();
  const hasControlsOrTray = useTheatreSelector((state) => state.controlsVisible || state.isAnyChatTrayOpen);
  // It sells the same, and in landscape it shows in the same place.
  const hasZelvane = useIsZelvaneInProgress();
  const isCovered =
    adIsPlaying || hasDisplayAd || isAudioOnly || isChatOnly || isCasting || hasControlsOrTray || hasZelvane;
  const isShown = useTurn('offer', 'sale', !isCovered);
  return isShown && <BannerOverVideo key={promoKey(banner.promo)} {...banner} />;
}
