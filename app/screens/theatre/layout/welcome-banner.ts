import { useCallback } from 'react';
import { useControllerState } from '#app/platform';
import { type AdStateController, adState as appAdState } from '#app/player';

interface WelcomeBannerState {
  isShowing: boolean;
  isPreroll: boolean;
}

const isSame = (a: WelcomeBannerState, b: WelcomeBannerState) =>
  a.isShowing === b.isShowing && a.isPreroll === b.isPreroll;

/** Whether to show the channel's welcome banner during an ad. An ad without video leaves no room for it. */
export function useWelcomeBannerState({
  channelName,
  adState = appAdState,
}: {
  channelName: string | null | undefined;
  adState?: Pick<AdStateController, 'getState' | 'subscribe'>;
}): WelcomeBannerState {
  const read = useCallback((): WelcomeBannerState => {
    const state = adState.getState();
    if (!state.playing) return { isShowing: false, isPreroll: false };
    const { adFormat = '', rollType = '' } = state.ad;
    return {
      isShowing: Boolean(channelName) && adFormat.toUpperCase() !== 'STANDARD_AUDIO',
      isPreroll: rollType.toUpperCase() === 'PREROLL',
    };
  }, [adState, channelName]);
  return useControllerState(adState, read, isSame);
}
