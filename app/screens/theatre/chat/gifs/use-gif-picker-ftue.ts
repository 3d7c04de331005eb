import { createStorageKey, useStorage } from '#app/storage';
import type { ChatTrayName } from '#app/theatre-session';
import { usePaletteState } from './palette-state';

export const gifPickerFtueSeen = createStorageKey('gifPickerFtueSeen', false);

interface GifPickerFtueInput {
  eligible: boolean;
  openTray(name: ChatTrayName): void;
}

/** The prompt that introduces GIFs, once on each device. */
export function useGifPickerFtue({ eligible, openTray }: GifPickerFtueInput) {
  const { value: isSeen, setValue: setSeen, isHydrated } = useStorage(gifPickerFtueSeen);
  const [, setTab] = usePaletteState('tab');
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
