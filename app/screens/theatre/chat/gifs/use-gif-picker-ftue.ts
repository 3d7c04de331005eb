import { useEffect } from 'react';
import { createStorageKey, useStorage } from '#app/storage';
import { type ChatTrayName, useSetChannelState } from '#app/theatre-session';
import { gifSearchText, paletteTab } from './palette-state';

const gifPickerFtueSeen = createStorageKey('gifPickerFtueSeen', false);

interface GifPickerFtueInput {
  eligible: boolean;
  tray: ChatTrayName | null;
  openTray(name: ChatTrayName): void;
}

/** The prompt that introduces GIFs, once on each device. */
export function useGifPickerFtue({ eligible, tray, openTray }: GifPickerFtueInput) {
  const { value: isSeen, setValue: setSeen, isHydrated } = useStorage(gifPickerFtueSeen);
  const setTab = useSetChannelState(paletteTab);
  const setSearchText = useSetChannelState(gifSearchText);
  useEffect(() => {
    if (tray === 'emote') return;
    setTab('emotes');
    setSearchText('');
  }, [tray, setTab, setSearchText]);
  return {
    showFtue: isHydrated && !isSeen && eligible,
    onBrowseGifs(): void {
      setSeen(true);
      setTab('gifs');
      openTray('emote');
    },
    onDismiss: () => setSeen(true),
  };
}
