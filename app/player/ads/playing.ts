import { useControllerState } from '#app/platform';
import { adState } from './ad-state';
import { sdaState } from './sda-state';

export const isAdPlaying = (): boolean => adState.getState().playing;
const isDisplayAdShowing = (): boolean => sdaState.getState().active;

/** Whether an ad plays in place of the stream. */
export const useIsAdPlaying = (): boolean => useControllerState(adState, isAdPlaying);

/** Whether a display ad shows beside or over the stream. */
export const useIsDisplayAdShowing = (): boolean => useControllerState(sdaState, isDisplayAdShowing);
