import { useWindowDimensions } from 'react-native';
import { useIsDisplayAdShowing } from '#app/player';
import { useMaybeTheatreSelector } from '#app/theatre-session';
import { useTheatreStageSize } from './geometry';

/** What an upright stage needs to show everything at once: the video's part, and the texts' part at normal size. */
const ROOMY_HEIGHT = { video: 290, texts: 350 };
/** A lower upright stage has no room for offers. The limit grows with the text size. */
const MIN_HEIGHT_FOR_OFFERS = 500;

/** Whether the stage is upright, and too low to show everything at once. An ad takes `reserved` points of it. */
export function useIsLowStage(reserved = 0): boolean {
  const { width, height } = useTheatreStageSize();
  const { fontScale } = useWindowDimensions();
  return height > width && height - reserved < ROOMY_HEIGHT.video + ROOMY_HEIGHT.texts * fontScale;
}

/** Whether offers must hide, so that a low stage keeps the composer in view. */
export function useOffersMakeWay(): boolean {
  const isLow = useIsLowStage();
  const { height } = useTheatreStageSize();
  const { fontScale } = useWindowDimensions();
  const hasDisplayAd = useIsDisplayAdShowing();
  const isChatInUse = useMaybeTheatreSelector(
    (state) => state.isChatInputFocused || state.isAnyChatTrayOpen,
    false,
  );
  return isLow && (height < MIN_HEIGHT_FOR_OFFERS * fontScale || hasDisplayAd || isChatInUse);
}
