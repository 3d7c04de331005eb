import { type RefObject, useState } from 'react';
import { clock, useLatestRef } from '#app/platform';
import type { PlaybackState, PlayerAPI } from '#app/player';

interface ResumeSeekOptions {
  /** The second that the viewer has reached. */
  playhead: RefObject<number>;
  lengthSeconds: number;
  /** Called each time that a load has reached the playhead. */
  onVideoPlaying(atMs: number): void;
}

/** The player's callbacks for resuming at the playhead, and whether it has. Progress causes no re-render. */
export function useVodResumeSeek(options: ResumeSeekOptions) {
  const [isResumed, setResumed] = useState(false);
  const latest = useLatestRef(options);
  const [callbacks] = useState(() => {
    let hasSettled = false;
    function setSettled(next: boolean): void {
      if (hasSettled === next) return;
      hasSettled = next;
      setResumed(next);
      if (next) latest.current.onVideoPlaying(clock().now());
    }
    return {
      onInit(player: PlayerAPI): void {
        const { playhead, lengthSeconds } = latest.current;
        // A video that was watched to its end starts over.
        const isAtEnd = lengthSeconds > 0 && playhead.current >= lengthSeconds - 1;
        if (playhead.current > 0 && !isAtEnd) player.seek(playhead.current);
      },
      onPlaybackStateChanged(state: PlaybackState): void {
        if (state === 'loading') setSettled(false);
      },
      onProgress({ position }: { position: number }): void {
        if (position <= 0) return;
        latest.current.playhead.current = position;
        setSettled(true);
      },
    };
  });
  return { isResumed, callbacks };
}
