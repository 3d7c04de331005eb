import { useMemo } from 'react';
import type { ChatStore, ChatStoreState } from '#app/chat';

/** A pause that lasts as long as a line's menu or buttons are open. */
interface Hold {
  lines: ChatStoreState['pausedWindow'];
  /** Whether chat resumes when they close. */
  resumes: boolean;
}

const holds = new WeakMap<ChatStore, Hold>();

function holdOf(chatStore: ChatStore): Hold | undefined {
  const hold = holds.get(chatStore);
  const { pausedWindow } = chatStore.getState();
  // Beside open buttons, the viewer can have gone on to the newest lines, and have paused there by scrolling up.
  const isOther = pausedWindow !== null && pausedWindow !== hold?.lines;
  return isOther ? undefined : hold;
}

/**
 * Sets whether a held chat resumes when the line's buttons close: not while the viewer reads further up. Returns whether the chat
 * is held.
 */
export function setHoldResumes(chatStore: ChatStore, resumes: boolean): boolean {
  const hold = holdOf(chatStore);
  if (hold) hold.resumes = resumes;
  return hold !== undefined;
}

/** Pauses the transcript while a line's menu or buttons are open. A chat that was already paused stays paused. */
export function useTranscriptHold(chatStore: ChatStore): { hold(): void; release(): void } {
  return useMemo(
    () => ({
      hold() {
        const { paused, setPaused } = chatStore.getState();
        if (paused) return;
        setPaused(true);
        holds.set(chatStore, { lines: chatStore.getState().pausedWindow, resumes: true });
      },
      release() {
        const hold = holdOf(chatStore);
        holds.delete(chatStore);
        if (hold?.resumes) chatStore.getState().setPaused(false);
      },
    }),
    [chatStore],
  );
}
