import type { ChatStore } from '#app/chat';
import type { ReportPause } from './use-stick-to-bottom';

/**
 * Remembers whether chat is paused as the viewer sends something. Returns the function to call once that has reached
 * chat: it shows the newest lines, unless the viewer has scrolled up to read meanwhile.
 */
export function rememberPause(chatStore: ChatStore, onPauseChange?: ReportPause): () => void {
  const wasPaused = chatStore.getState().paused;
  return () => {
    const { paused, loadNewest } = chatStore.getState();
    if (paused && !wasPaused) return;
    loadNewest();
    if (paused) onPauseChange?.('unpause', 'send');
  };
}
