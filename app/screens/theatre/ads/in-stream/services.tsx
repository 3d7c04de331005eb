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
import { type TheatreChannel, useChannel, useTheatreSelector } from '#app/theatre-session';

interface InStreamAdServicesProps {
  channel: TheatreChannel | null;
  isCompact: boolean;
}

/** Everything that counts in-stream ads. It lives outside the stages, so a rotation counts nothing twice. */
export function InStreamAdServices({ channel, isCompact }: InStreamAdServicesProps) {
  const { analytics, flags } = usePlatform();
  const { login } = useChannel();
  const muted = useTheatreSelector((state) => state.isMuted);
  const isPlaying = useTheatreSelector((state) => state.isPlaying);
  const isAdvancing = useTheatreSelector((state) => state.playbackState === 'playing');
  const ad = usePlayingAd(adState);
  useTheatreAds(analytics, muted, isPlaying, flags, adState, buildTheatreAdChannelContext(channel, login));
  useAdDurationBackstop(adState, isAdvancing);
  useAdViewabilitySession(adState, { muted, paused: !isPlaying, isFullSize: !isCompact });
  return ad && <CountdownKeeper ad={ad} paused={!isAdvancing} />;
}

/** Keeps the countdown going while no overlay shows it, as in the mini player. */
function CountdownKeeper({ ad, paused }: { ad: PlayingAd; paused: boolean }): null {
  useTheatreAdCountdown(ad.remainingSeconds ?? 0, adKey(ad), paused);
  return null;
}
