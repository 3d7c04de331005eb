import { useMemo } from 'react';
import type { ChatStore } from '#app/chat';

/** Pauses the transcript while a line's menu is open. A chat that was already paused stays paused. */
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
