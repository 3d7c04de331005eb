import { useEffect } from 'react';
import { type ChatTrayName, channelState, useSetChannelState } from '#app/theatre-session';

// What the viewer has begun in the emote palette. It lasts until the palette closes, also through a rotation.
export const paletteTab = channelState<'emotes' | 'gifs'>('emotes');
export const gifSearchText = channelState('');

/** Forgets both once the palette has closed. The palette can't do so itself: a rotation unmounts it while it is open. */
export function useResetClosedPalette(tray: ChatTrayName | null): void {
  const setTab = useSetChannelState(paletteTab);
  const setSearchText = useSetChannelState(gifSearchText);
  useEffect(() => {
    if (tray === 'emote') return;
    setTab('emotes');
    setSearchText('');
  }, [tray, setTab, setSearchText]);
}
