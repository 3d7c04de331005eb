import { useMemo } from 'react';
import type { ChatStore } from '#app/chat';

/** Keeps the lines still while a menu of one of them is open. A chat that was paused before stays so. */
export function useTranscriptHold(chatStore: ChatStore): { hold(): void; release(): void } {
  return useMemo(() => {
    let isHeld = false;
    return {
      hold() {
        const { paused, setPaused } = chatStore.getState();
        if (paused) return;
        isHeld = true;
        setPaused(true);
      },
      release() {
        if (isHeld) chatStore.getState().setPaused(false);
        isHeld = false;
      },
    };
  }, [chatStore]);
}
