import { useCallback } from 'react';
import { noop, useControllerState } from '#app/platform';
import { castController, isCastReceiverSession, isExternalPlaybackSession } from '#app/player';
import { useTheatreSelector, useTheatreStoreApi } from '#app/theatre-session';

export type CastPlaybackController = Pick<
  typeof castController,
  'getState' | 'getRoute' | 'subscribe' | 'isCastPlaying' | 'castPlay' | 'castPause'
>;

export interface CastPlaybackState {
  /** Whether a receiver plays the stream by itself, and takes the play and pause commands. */
  isReceiverSession: boolean;
  /** Whether the stream plays outside the phone, whichever way. */
  isExternalPlayback: boolean;
  castIsPlaying: boolean;
}

export function useCastPlaybackState(controller: CastPlaybackController = castController): CastPlaybackState {
  const isReceiverSession = useCallback(() => isCastReceiverSession(controller), [controller]);
  const isExternalPlayback = useCallback(() => isExternalPlaybackSession(controller), [controller]);
  const castIsPlaying = useCallback(() => controller.isCastPlaying(), [controller]);
  return {
    isReceiverSession: useControllerState(controller, isReceiverSession),
    isExternalPlayback: useControllerState(controller, isExternalPlayback),
    castIsPlaying: useControllerState(controller, castIsPlaying),
  };
}

export const resolveEffectiveIsPlaying = (cast: CastPlaybackState, isPlaying: boolean): boolean =>
  cast.isReceiverSession ? cast.castIsPlaying : isPlaying;

/**
 * Returns a stable function that plays or pauses the stream on the device that has it. It sets the phone's play intent
 * during a cast too: when a paused receiver disconnects, the phone must not start by itself.
 */
export function useSetPlaying(
  controller: CastPlaybackController = castController,
): (shouldPlay: boolean) => void {
  const store = useTheatreStoreApi();
  return useCallback(
    (shouldPlay) => {
      store.getState().setIsPlaying(shouldPlay);
      if (!isCastReceiverSession(controller)) return;
      // The controller reports the outcome through its state.
      (shouldPlay ? controller.castPlay() : controller.castPause()).catch(noop);
    },
    [store, controller],
  );
}

/** Whether the stream plays, on whichever device has it, and the function that changes this. */
export function usePlayIntent() {
  const isPlayingHere = useTheatreSelector((state) => state.isPlaying);
  const isPlaying = resolveEffectiveIsPlaying(useCastPlaybackState(), isPlayingHere);
  return { isPlaying, setPlaying: useSetPlaying() };
}
