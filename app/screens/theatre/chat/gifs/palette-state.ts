import { type Dispatch, type SetStateAction, useCallback, useEffect } from 'react';
import type { MessageDescriptor } from 'react-intl';
import {
  type ChatTrayName,
  channelState,
  useChannelStatePart,
  useSetChannelState,
} from '#app/theatre-session';
import type { GifItem } from './search';

interface PaletteState {
  tab: 'emotes' | 'gifs';
  gifSearchText: string;
  /** The GIF that waits until the viewer accepts the disclosure. */
  gifAwaitingConsent: GifItem | null;
  /** What the GIF on its way was chosen from. Once it has reached chat, the picker on screen closes the palette. */
  gifUnderWay: { query: string; isSent: boolean } | null;
  /** Why the last GIF isn't in chat, for as long as the picker says so. */
  gifFailure: { text: MessageDescriptor } | null;
  /** Whether the service takes no GIFs at the moment. */
  areGifsUnavailable: boolean;
  /** The locked emote whose unlock view is open. */
  unlockingEmote: string | null;
}

const CLOSED: PaletteState = {
  tab: 'emotes',
  gifSearchText: '',
  gifAwaitingConsent: null,
  gifUnderWay: null,
  gifFailure: null,
  areGifsUnavailable: false,
  unlockingEmote: null,
};

const palette = channelState(CLOSED);

/** When the viewer may send the next GIF, in epoch milliseconds; else 0. The service says so, and closing changes nothing. */
export const gifCooldownEndsAt = channelState(0);

/** `useState` for one field of the emote palette. It lasts until the palette closes, also through a rotation. */
export function usePaletteState<Field extends keyof PaletteState>(field: Field) {
  type Value = PaletteState[Field];
  const value = useChannelStatePart(palette, (state) => state[field]);
  const setPalette = useSetChannelState(palette);
  const setValue: Dispatch<SetStateAction<Value>> = useCallback(
    (next) =>
      setPalette((state) => ({
        ...state,
        [field]: typeof next === 'function' ? next(state[field]) : next,
      })),
    [field, setPalette],
  );
  return [value, setValue] as const;
}

/**
 * Forgets what the viewer has begun in the palette once it has closed. The palette can't do so itself: a rotation unmounts
 * it while it is open.
 */
export function useResetClosedPalette(tray: ChatTrayName | null): void {
  const setPalette = useSetChannelState(palette);
  useEffect(() => {
    if (tray !== 'emote') setPalette(CLOSED);
  }, [tray, setPalette]);
}
