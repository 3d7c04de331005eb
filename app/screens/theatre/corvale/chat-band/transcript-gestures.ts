import { useMemo } from 'react';
import { useScreenReaderEnabled } from '#app/platform';
import { useMaybeTheatreStoreApi } from '#app/theatre-session';
import { useCorvaleChatSizeStore } from './size-store';

/** A tap or a finished scroll on the transcript hides the player's controls, or else toggles the size rail. */
export function useCorvaleChatTranscriptGestures() {
  const theatre = useMaybeTheatreStoreApi();
  const isScreenReaderOn = useScreenReaderEnabled();
  return useMemo(() => {
    function onTap(): void {
      if (theatre?.getState().controlsVisible) theatre.getState().setControlsVisible(false);
      // Over an open tray, the rail would take its taps.
      else if (!theatre?.getState().isAnyChatTrayOpen)
        useCorvaleChatSizeStore.getState().toggleRail(!isScreenReaderOn);
    }
    return {
      onTap,
      onScrollEnd() {
        // A screen reader scrolls as its focus moves.
        if (!isScreenReaderOn) onTap();
      },
    };
  }, [theatre, isScreenReaderOn]);
}
