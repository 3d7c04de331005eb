import { useEffect } from 'react';
import type { ChatStore } from '#app/chat';
import { clock, useLatestRef } from '#app/platform';

const RECONNECT_DELAY_MS = 1000;

/** Keeps the chat's socket closed while the viewer is banned, and reconnects shortly after the ban ends. */
export function useChatBanConnectionSync(chatStore: ChatStore, isBanned: boolean): void {
  useEffect(() => {
    if (isBanned) return chatStore.getState().suspendConnection();
    if (!chatStore.getState().suspended) return;
    const timer = clock().setTimeout(() => chatStore.getState().reconnect(), RECONNECT_DELAY_MS);
    return () => clock().clearTimeout(timer);
  }, [chatStore, isBanned]);
}

/** Reports the ban state on mount and on each change, and null on unmount. */
export function useViewerBanChange<State>(state: State, onChange?: (state: State | null) => void): void {
  const latest = useLatestRef(onChange);
  useEffect(() => void latest.current?.(state), [latest, state]);
  useEffect(() => () => latest.current?.(null), [latest]);
}
