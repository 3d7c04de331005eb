import type { ViewStyle } from 'react-native';
import { useSafeAreaFrame } from 'react-native-safe-area-context';
import { useCorvaleChatBandHeight } from '../stores';
import { useHasCorvaleZelvaneCard } from '../zelvane';

/** Holds the play button and the choice of view. */
const MIN_HEIGHT = 100;

const BETWEEN_ROWS: ViewStyle = { flex: 1 };

/** The place of the play button and the choice of view: above the chat if that has a Zelvane card and leaves the room. */
export function useMiddlePlace(top: number, isOverChat: boolean): ViewStyle {
  const { height } = useSafeAreaFrame();
  const bottom = useCorvaleChatBandHeight();
  const hasCard = useHasCorvaleZelvaneCard() && isOverChat;
  if (!hasCard || height - top - bottom < MIN_HEIGHT) return BETWEEN_ROWS;
  return { position: 'absolute', top, bottom, left: 0, right: 0 };
}
