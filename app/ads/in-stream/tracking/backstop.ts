import { useEffect, useMemo, useRef } from 'react';
import { useFlags } from '#app/platform';
import type { AdStateController } from '#app/player';
import { createPlayTimer } from './play-timer';
import { usePlayingAd } from './playing-ad';

export const AD_OVERLAY_FIXES_FLAG = 'rn-theatre-ad-duration-backstop';
export const AD_END_GRACE_SECONDS = 3;

/** Expires an ad that has played past its length, in case the stream never signals its end. */
export function useAdDurationBackstop(adState: AdStateController, playing: boolean): void {
  const flags = useFlags();
  const isEnabled = useRef<boolean>(undefined);
  const ad = usePlayingAd(adState);
  const timer = useMemo(() => {
    const seconds = ad?.remainingSeconds ?? 0;
    return seconds > 0 ? createPlayTimer((seconds + AD_END_GRACE_SECONDS) * 1000, adState.expire) : null;
  }, [ad, adState]);

  useEffect(() => {
    if (!timer || !playing) return;
    // Read only now: reading a flag logs an exposure.
    isEnabled.current ??= flags?.getBoolean(AD_OVERLAY_FIXES_FLAG, false) ?? false;
    if (isEnabled.current) timer.run();
    return timer.pause;
  }, [timer, playing, flags]);
}
