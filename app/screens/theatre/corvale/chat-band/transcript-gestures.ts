import { useMemo } from 'react';
import { useScreenReaderEnabled } from '#app/platform';
import { useChatHandle, useMaybeTheatreStoreApi } from '#app/theatre-session';
import { useCorvaleChatSizeStore } from './size-store';

/**
 * A tap or a finished scroll on the transcript hides the player's controls. Otherwise a tap toggles the size rail, and a
 * scroll shows it: who reads on scrolls again and again, and it would blink. Beside an open tray, the transcript covers the
 * video, so a tap closes the tray as one on the video does.
 */
export function useCorvaleChatTranscriptGestures() {
  const theatre = useMaybeTheatreStoreApi();
  const isScreenReaderOn = useScreenReaderEnabled();
  const { closeTray } = useChatHandle();
  return useMemo(() => {
    function hideControlsOr(changeRail: () => void): void {
      if (theatre?.getState().controlsVisible) theatre.getState().setControlsVisible(false);
      // Over an open tray, the rail would take its taps.
      else if (!theatre?.getState().isAnyChatTrayOpen) changeRail();
    }
    const { toggleRail, showRail } = useCorvaleChatSizeStore.getState();
    return {
      onTap() {
        if (theatre?.getState().isChatTrayOpen) closeTray();
        else hideControlsOr(() => toggleRail(!isScreenReaderOn));
      },
      onScrollEnd() {
        // A screen reader scrolls as its focus moves.
        if (!isScreenReaderOn) hideControlsOr(showRail);
      },
    };
  }, [theatre, isScreenReaderOn, closeTray]);
}
