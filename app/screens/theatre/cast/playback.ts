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

/** Play and pause for whichever device has the stream: the receiver during a cast, else the theatre's player. */
export function usePlayIntent() {
  const store = useTheatreStoreApi();
  const isPlayingHere = useTheatreSelector((state) => state.isPlaying);
  const isPlaying = resolveEffectiveIsPlaying(useCastPlaybackState(), isPlayingHere);
  const setPlaying = useCallback(
    (shouldPlay: boolean) => {
      if (!isCastReceiverSession(castController)) store.getState().setIsPlaying(shouldPlay);
      else (shouldPlay ? castController.castPlay() : castController.castPause()).catch(noop);
    },
    [store],
  );
  return { isPlaying, setPlaying };
}
