import { useMemo } from 'react';
import type { ChatStore, ChatStoreState } from '#app/chat';

/** The chats that are paused only as long as a line's menu or buttons are open. */
const held = new WeakSet<ChatStore>();

/** Leaves a held chat paused when the line's buttons close: the viewer has scrolled up, and reads there. */
export const keepPaused = (chatStore: ChatStore): boolean => held.delete(chatStore);

/** Pauses the transcript while a line's menu or buttons are open. A chat that was already paused stays paused. */
export function useTranscriptHold(chatStore: ChatStore): { hold(): void; release(): void } {
  return useMemo(() => {
    let heldLines: ChatStoreState['pausedWindow'] = null;
    return {
      hold() {
        const { paused, setPaused } = chatStore.getState();
        if (paused) return;
        held.add(chatStore);
        setPaused(true);
        heldLines = chatStore.getState().pausedWindow;
      },
      release() {
        const { pausedWindow, setPaused } = chatStore.getState();
        // Beside open buttons, the viewer can have gone on to the newest lines, and have paused there by scrolling up.
        const isOther = pausedWindow !== null && pausedWindow !== heldLines;
        if (held.delete(chatStore) && !isOther) setPaused(false);
      },
    };
  }, [chatStore]);
}
