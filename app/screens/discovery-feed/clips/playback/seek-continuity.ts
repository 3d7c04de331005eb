/*
 * Keeps the newest player in a closure that is made once, so callers get the same callbacks and
 * commands on each render. Each player that initializes replaces the last and seeks to the shared
 * position, while commands go to whichever player came last.
 */
import { type RefObject, useState } from 'react';
import { useLatestRef } from '#app/platform';
import type { PlaybackError, PlayerAPI } from '#app/player';

/**
 * Holds a clip's player, and takes each new one to where the clip was. Commands return false while there is no player.
 */
export function useClipAspectSeekContinuity(
  positionRef: RefObject<number>,
  onFinalError: (error: PlaybackError) => void,
) {
  const latestOnError = useLatestRef(onFinalError);
  const [controls] = useState(() => {
    let player: PlayerAPI | undefined;
    // The result tells whether there was a player to command, not whether the command took effect.
    function command(run: (api: PlayerAPI) => void): boolean {
      if (player) run(player);
      return player !== undefined;
    }
    return {
      callbacks: {
        onInit(api: PlayerAPI): void {
          player = api;
          if (positionRef.current > 0) api.seek(positionRef.current);
        },
        onPlaybackError(error: PlaybackError): void {
          // An error that the player will retry isn't final, so the caller doesn't hear of it.
          if (!error.willRetry) latestOnError.current(error);
        },
      },
      play: () => command((api) => api.play()),
      pause: () => command((api) => api.pause()),
      setRate: (rate: number) => command((api) => api.setPlaybackRate(rate)),
      seek: (seconds: number) => command((api) => api.seek(seconds)),
    };
  });
  return controls;
}
