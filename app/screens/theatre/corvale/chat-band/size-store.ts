import { useEffect } from 'react';
import { create } from 'zustand';
import { clock, type TimerHandle } from '#app/platform';
import { type CorvaleChatSize, corvaleChatSize, corvaleChatSizeBeforeHiding } from '#app/settings';
import { getStorageValue, setStorageValue, useStorage } from '#app/storage';
import { useMaybeTheatreStoreApi, useTheatreSelector } from '#app/theatre-session';

const RAIL_TIMEOUT_MS = 3000;

interface ChatSizeState {
  isRailShown: boolean;
  /** With `autoHide`, a rail that this call shows hides again after a moment. */
  toggleRail(autoHide: boolean): void;
  /** Shows the rail for a moment, or for a moment longer. */
  showRail(): void;
  /** Restarts a running auto-hide timer. */
  keepRail(): void;
  hideRail(): void;
}

export const useCorvaleChatSizeStore = create<ChatSizeState>((set, get) => {
  let timer: TimerHandle | null = null;
  function setRail(isRailShown: boolean, autoHide = false): void {
    if (timer !== null) clock().clearTimeout(timer);
    timer = isRailShown && autoHide ? clock().setTimeout(() => setRail(false), RAIL_TIMEOUT_MS) : null;
    if (isRailShown !== get().isRailShown) set({ isRailShown });
  }
  return {
    isRailShown: false,
    toggleRail: (autoHide) => setRail(!get().isRailShown, autoHide),
    showRail: () => setRail(true, true),
    keepRail: () => setRail(get().isRailShown, timer !== null),
    hideRail: () => setRail(false),
  };
});

export const useCorvaleChatSize = (): CorvaleChatSize => useStorage(corvaleChatSize).value;

export function setCorvaleChatSize(size: CorvaleChatSize): void {
  const before = getStorageValue(corvaleChatSize);
  if (size === 'none' && before !== 'none') setStorageValue(corvaleChatSizeBeforeHiding, before);
  setStorageValue(corvaleChatSize, size);
}

/** Whether the keyboard on the screen or a chat tray takes up room. */
export const useCorvaleChatInputSurfaceActive = (): boolean =>
  useTheatreSelector((state) => state.isChatInputFocused || state.isAnyChatTrayOpen);

/** Hides the rail when the player's controls appear or a chat tray opens, and when the caller unmounts. */
export function useCorvaleChatSizeRailDismiss(): void {
  const theatre = useMaybeTheatreStoreApi();
  useEffect(() => {
    if (!theatre) return;
    const { hideRail } = useCorvaleChatSizeStore.getState();
    const unsubscribe = theatre.subscribe((state, before) => {
      const appears = (field: 'controlsVisible' | 'isAnyChatTrayOpen') => state[field] && !before[field];
      if (appears('controlsVisible') || appears('isAnyChatTrayOpen')) hideRail();
    });
    return () => {
      unsubscribe();
      hideRail();
    };
  }, [theatre]);
}
