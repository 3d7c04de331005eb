import { useEffect } from 'react';
import { create } from 'zustand';
import { createStorageKey, useStorage } from '#app/storage';
import type { ChatTrayName } from '#app/theatre-session';

const gifPickerFtueSeen = createStorageKey('gifPickerFtueSeen', false);

// A store, because in landscape the palette renders outside the tree of the panel that shows the prompt.
const useOpenedFromFtue = create(() => false);

/** "gifs" while the palette is open from the prompt. */
export const useEmotePaletteInitialTab = (): 'gifs' | null => (useOpenedFromFtue() ? 'gifs' : null);

interface GifPickerFtueInput {
  eligible: boolean;
  tray: ChatTrayName | null;
  openTray(name: ChatTrayName): void;
}

/** The prompt that introduces GIFs, once on each device. */
export function useGifPickerFtue({ eligible, tray, openTray }: GifPickerFtueInput) {
  const { value: isSeen, setValue: setSeen, isHydrated } = useStorage(gifPickerFtueSeen);
  useEffect(() => {
    if (tray === 'emote') return () => useOpenedFromFtue.setState(false);
  }, [tray]);
  return {
    showFtue: isHydrated && !isSeen && eligible,
    onBrowseGifs(): void {
      setSeen(true);
      useOpenedFromFtue.setState(true);
      openTray('emote');
    },
    onDismiss: () => setSeen(true),
  };
}
