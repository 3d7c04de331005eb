import { useWindowDimensions } from 'react-native';
import { useControllerState } from '#app/platform';
import { sdaState } from '#app/player';
import { useMaybeTheatreSelector } from '#app/theatre-session';
import { useTheatreStageSize } from './geometry';

const MIN_ROOMY_HEIGHT = 640;
/** Below it, an upright stage has no room for offers. It grows with the text size. */
const MIN_HEIGHT_FOR_OFFERS = 500;

const isDisplayAdLive = () => sdaState.getState().active;

/** Whether the stage is upright, and too low to show everything at once. */
export function useIsLowStage(): boolean {
  const { width, height } = useTheatreStageSize();
  return height > width && height < MIN_ROOMY_HEIGHT;
}

/** Whether offers must hide, so that a low stage keeps the composer in view. */
export function useOffersMakeWay(): boolean {
  const isLow = useIsLowStage();
  const { height } = useTheatreStageSize();
  const { fontScale } = useWindowDimensions();
  const hasDisplayAd = useControllerState(sdaState, isDisplayAdLive);
  const isChatInUse = useMaybeTheatreSelector(
    (state) => state.isChatInputFocused || state.isAnyChatTrayOpen,
    false,
  );
  return isLow && (height < MIN_HEIGHT_FOR_OFFERS * fontScale || hasDisplayAd || isChatInUse);
}
