import { useCallback } from 'react';
import { useControllerState } from '#app/platform';
import { type AdStateController, adKey, type PlayingAd } from '#app/player';

const identityOf = (ad: PlayingAd | null) => ad && `${adKey(ad)}|${(ad.remainingSeconds ?? 0) > 0}`;

const isSameAd = (a: PlayingAd | null, b: PlayingAd | null) => identityOf(a) === identityOf(b);

/**
 * The in-stream ad that plays, as first reported with a duration. Later reports of the same ad don't re-render,
 * so `remainingSeconds` is the ad's length.
 */
export function usePlayingAd(adState: AdStateController): PlayingAd | null {
  const read = useCallback(() => {
    const state = adState.getState();
    return state.playing ? state.ad : null;
  }, [adState]);
  return useControllerState(adState, read, isSameAd);
}
