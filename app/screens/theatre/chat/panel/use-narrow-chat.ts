import type { TheatreLayoutMode } from '#app/theatre-session';
import { CHAT_WIDTH, useIsColumnChatExpanded, useTheatreStageSize } from '../../layout';

const MIN_WIDTH = 340;

/** Whether the chat is too narrow for more than icons beside the composer's field. */
export function useIsChatNarrow(layoutMode: TheatreLayoutMode): boolean {
  const { width } = useTheatreStageSize();
  const isExpanded = useIsColumnChatExpanded();
  const share = Number.parseFloat(isExpanded ? CHAT_WIDTH.expanded : CHAT_WIDTH.default) / 100;
  return width * (layoutMode === 'landscape-column-chat' ? share : 1) < MIN_WIDTH;
}
