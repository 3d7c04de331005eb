import { AdCountdown } from '#app/ads/in-stream/overlay';
import { useAdDurationBackstop, usePlayingAd } from '#app/ads/in-stream/tracking';
import { adKey, adState } from '#app/player';
import { useTheatreSelector } from '#app/theatre-session';

/** Tells that an ad plays in place of the past broadcast, and for how long. */
export function VodAdCountdown() {
  const ad = usePlayingAd(adState);
  const isAdvancing = useTheatreSelector((state) => state.playbackState === 'playing');
  // Until the ad is over, the viewer has no bar to seek with.
  useAdDurationBackstop(adState, isAdvancing);
  return ad && <AdCountdown key={adKey(ad)} ad={ad} paused={!isAdvancing} />;
}
