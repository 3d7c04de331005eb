import { lazyComponent } from '#app/components';
import { useGifPickerFtue } from '../gifs/first-use';
import type { ChatInput } from '../input';
import { useChatInputData } from '../input-data';

const GifPickerFtueOverlay = lazyComponent(
  async () => (await import('../palette/first-use')).GifPickerFtueOverlay,
);

interface GifFirstUseProps {
  input: ChatInput;
  isBanned: boolean;
  /** Whether the panel is too low or too narrow for the card. */
  isCramped: boolean;
}

/** Introduces GIFs to a viewer who has them, but not while they write. */
export function GifFirstUse({ input: { tray, openTray, isTyping }, isBanned, isCramped }: GifFirstUseProps) {
  const entitled = useChatInputData((data) => data.gifSurface.entitled);
  const eligible = entitled && !isBanned && !isTyping && tray === null;
  const { showFtue, ...actions } = useGifPickerFtue({ eligible, tray, openTray });
  return showFtue && <GifPickerFtueOverlay {...actions} presentation={isCramped ? 'modal' : 'panel'} />;
}
