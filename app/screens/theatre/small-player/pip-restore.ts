import { useEffect, useRef } from 'react';
import { clock, lifecycle, useLatestRef } from '#app/platform';

/** The player may report a pause this long after the window has closed. */
const RESTORE_PAUSE_SETTLE_MS = 1000;

interface OsPipRestoreProps {
  isOsPipEngaged: boolean;
  isPlayerPlaying: boolean;
  /** Whether there is still a video to watch. Its end is no pause by the viewer. */
  hasVideo: boolean;
  onSetIsPlaying(isPlaying: boolean): void;
}

/** Adopts a pause made in the system's picture-in-picture window as the theatre's play intent. */
export function OsPipRestorePlaybackSync(props: OsPipRestoreProps): null {
  const { isOsPipEngaged, isPlayerPlaying } = props;
  const latest = useLatestRef(props);
  const wasEngaged = useRef(isOsPipEngaged);
  const restoredAt = useRef<number | null>(null);

  useEffect(() => {
    if (isOsPipEngaged) restoredAt.current = null;
    else if (wasEngaged.current) restoredAt.current = clock().monotonic();
    wasEngaged.current = isOsPipEngaged;
    if (restoredAt.current === null || isPlayerPlaying) return;

    const isSettling = clock().monotonic() - restoredAt.current <= RESTORE_PAUSE_SETTLE_MS;
    restoredAt.current = null;
    if (isSettling && latest.current.hasVideo) latest.current.onSetIsPlaying(false);
  }, [isOsPipEngaged, isPlayerPlaying, latest]);

  useEffect(() => {
    const subscription = lifecycle().subscribe((state) => {
      if (state === 'background') restoredAt.current = null;
    });
    return () => subscription.remove();
  }, []);
  return null;
}
