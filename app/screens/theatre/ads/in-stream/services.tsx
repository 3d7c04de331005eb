import {
  buildTheatreAdChannelContext,
  useAdDurationBackstop,
  useAdViewabilitySession,
  usePlayingAd,
  useTheatreAdCountdown,
  useTheatreAds,
} from '#app/ads/in-stream/tracking';
import { usePlatform } from '#app/platform';
import { adKey, adState, type PlayingAd } from '#app/player';
import {
  useChannel,
  useChannelRecord,
  useCompactPlayerFacts,
  useTheatreSelector,
} from '#app/theatre-session';

/** Tracks the in-stream ads. Mounted outside the stages, so that a rotation counts nothing twice. */
export function InStreamAdServices() {
  const { analytics, flags } = usePlatform();
  const { login } = useChannel();
  const channel = useChannelRecord();
  const { isCompact, isPictureInPicture } = useCompactPlayerFacts();
  const isFullSize = !isCompact && !isPictureInPicture;
  const muted = useTheatreSelector((state) => state.isMuted);
  const isPlaying = useTheatreSelector((state) => state.isPlaying);
  const isAdvancing = useTheatreSelector((state) => state.playbackState === 'playing');
  const ad = usePlayingAd(adState);
  useTheatreAds(analytics, muted, isPlaying, flags, adState, buildTheatreAdChannelContext(channel, login));
  useAdDurationBackstop(adState, isAdvancing);
  useAdViewabilitySession(adState, { muted, paused: !isPlaying, isFullSize });
  return ad && <CountdownKeeper ad={ad} paused={!isAdvancing} />;
}

/** Keeps the countdown going while no overlay shows it, as in the mini player. */
function CountdownKeeper({ ad, paused }: { ad: PlayingAd; paused: boolean }): null {
  useTheatreAdCountdown(ad.remainingSeconds ?? 0, adKey(ad), paused);
  return null;
}
