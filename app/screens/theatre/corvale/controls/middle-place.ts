import type { ViewStyle } from 'react-native';
import { useSafeAreaFrame } from 'react-native-safe-area-context';
import { CORVALE_MIDDLE_HEIGHT } from '../frame';
import { useCorvaleChatBandHeight } from '../stores';

const BETWEEN_ROWS: ViewStyle = { flex: 1 };

/** Places the play button and the choice of view: above the chat that lies over the video, if there is enough room. */
export function useMiddlePlace(top: number, isOverChat: boolean): ViewStyle {
  const { height } = useSafeAreaFrame();
  const bottom = useCorvaleChatBandHeight();
  if (!isOverChat || height - top - bottom < CORVALE_MIDDLE_HEIGHT) return BETWEEN_ROWS;
  return { position: 'absolute', top, bottom, left: 0, right: 0 };
}
