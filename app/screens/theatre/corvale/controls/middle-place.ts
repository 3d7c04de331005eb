import type { ViewStyle } from 'react-native';
import { useSafeAreaFrame } from 'react-native-safe-area-context';
import { CORVALE_MIDDLE_HEIGHT } from '../frame';
import { useCorvaleChatBandHeight } from '../stores';
import { useHasCorvaleZelvaneCard } from '../zelvane';

const BETWEEN_ROWS: ViewStyle = { flex: 1 };

/** Places the play button and the choice of view: above a chat with a Zelvane card, if that leaves enough room. */
export function useMiddlePlace(top: number, isOverChat: boolean): ViewStyle {
  const { height } = useSafeAreaFrame();
  const bottom = useCorvaleChatBandHeight();
  const hasCard = useHasCorvaleZelvaneCard() && isOverChat;
  if (!hasCard || height - top - bottom < CORVALE_MIDDLE_HEIGHT) return BETWEEN_ROWS;
  return { position: 'absolute', top, bottom, left: 0, right: 0 };
}
