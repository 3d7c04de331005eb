import { type RefObject, useLayoutEffect, useRef, useState } from 'react';
import { useLatestRef } from '#app/platform';
import type { PlaybackError, PlayerAPI } from '#app/player';

/**
 * Holds a clip's player, and carries the position over to its next source: when `assetKey` changes, the player
 * seeks back to where the clip was as soon as it plays again. Commands return false while there is no player.
 */
export function useClipAspectSeekContinuity(
  assetKey: unknown,
  positionRef: RefObject<number>,
  onFinalError: (error: PlaybackError) => void,
) {
  const latestOnError = useLatestRef(onFinalError);
  const pendingSeek = useRef<number | null>(null);
  const lastKey = useRef(assetKey);
  useLayoutEffect(() => {
    if (lastKey.current === assetKey) return;
    lastKey.current = assetKey;
    if (positionRef.current > 0) pendingSeek.current = positionRef.current;
  }, [assetKey, positionRef]);

  const [controls] = useState(() => {
    let player: PlayerAPI | undefined;
    function command(run: (api: PlayerAPI) => void): boolean {
      if (player) run(player);
      return player !== undefined;
    }
    return {
      callbacks: {
        onInit(api: PlayerAPI): void {
          player = api;
        },
        onPlaying(): void {
          const position = pendingSeek.current;
          pendingSeek.current = null;
          if (position !== null) player?.seek(position);
        },
        onPlaybackError(error: PlaybackError): void {
          if (!error.willRetry) latestOnError.current(error);
        },
      },
      play: () => command((api) => api.play()),
      pause: () => command((api) => api.pause()),
      setRate: (rate: number) => command((api) => api.setPlaybackRate(rate)),
      seek(seconds: number): boolean {
        // The newer position wins over one that is still waiting for playback.
        if (pendingSeek.current !== null) pendingSeek.current = seconds;
        return command((api) => api.seek(seconds));
      },
    };
  });
  return controls;
}
