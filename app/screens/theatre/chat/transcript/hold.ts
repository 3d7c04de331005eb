import { useMemo } from 'react';
import type { ChatStore, ChatStoreState } from '#app/chat';

/** Pauses the transcript while a line's menu or buttons are open. A chat that was already paused stays paused. */
export function useTranscriptHold(chatStore: ChatStore): { hold(): void; release(): void } {
  return useMemo(() => {
    let heldLines: ChatStoreState['pausedWindow'] = null;
    let isHeld = false;
    return {
      hold() {
        const { paused, setPaused } = chatStore.getState();
        if (paused) return;
        isHeld = true;
        setPaused(true);
        heldLines = chatStore.getState().pausedWindow;
      },
      release() {
        const { pausedWindow, setPaused } = chatStore.getState();
        // Beside open buttons, the viewer can have gone on to the newest lines, and have paused there by scrolling up.
        const isOther = pausedWindow !== null && pausedWindow !== heldLines;
        if (isHeld && !isOther) setPaused(false);
        isHeld = false;
      },
    };
  }, [chatStore]);
}
