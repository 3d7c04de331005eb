import { useEffect } from 'react';
import { type ChatTrayName, channelState, useSetChannelState } from '#app/theatre-session';
import type { GifItem } from './search';

// What the viewer has begun in the emote palette. It lasts until the palette closes, also through a rotation.
export const paletteTab = channelState<'emotes' | 'gifs'>('emotes');
export const gifSearchText = channelState('');
/** The GIF that waits until the viewer accepts the disclosure. */
export const gifAwaitingConsent = channelState<GifItem | null>(null);
/** What the GIF on its way was chosen from. Once it has reached chat, the picker on screen closes the palette. */
export const gifUnderWay = channelState<{ query: string; isSent: boolean } | null>(null);
/** The locked emote whose unlock view is open. */
export const unlockingEmote = channelState<string | null>(null);

/**
 * Forgets what the viewer has begun in the palette once it has closed. The palette can't do so itself: a rotation unmounts
 * it while it is open.
 */
export function useResetClosedPalette(tray: ChatTrayName | null): void {
  const setTab = useSetChannelState(paletteTab);
  const setSearchText = useSetChannelState(gifSearchText);
  const setAwaitingConsent = useSetChannelState(gifAwaitingConsent);
  const setUnderWay = useSetChannelState(gifUnderWay);
  const setUnlocking = useSetChannelState(unlockingEmote);
  useEffect(() => {
    if (tray === 'emote') return;
    setTab('emotes');
    setSearchText('');
    setAwaitingConsent(null);
    setUnderWay(null);
    setUnlocking(null);
  }, [tray, setTab, setSearchText, setAwaitingConsent, setUnderWay, setUnlocking]);
}
