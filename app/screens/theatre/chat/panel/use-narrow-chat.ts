import type { TheatreLayoutMode } from '#app/theatre-session';
import { chatColumnWidth, useIsColumnChatExpanded, useTheatreStageSize } from '../../layout';

const MIN_WIDTH = 340;

/** Whether the chat is too narrow for more than icons beside the composer's field. */
export function useIsChatNarrow(layoutMode: TheatreLayoutMode): boolean {
  const { width } = useTheatreStageSize();
  const isExpanded = useIsColumnChatExpanded();
  const chatWidth = layoutMode === 'landscape-column-chat' ? chatColumnWidth(width, isExpanded) : width;
  return chatWidth < MIN_WIDTH;
}
