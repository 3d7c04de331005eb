import { useEffect, useState } from 'react';
import { clock } from '#app/platform';
import { type TheatreState, useTheatreSelector } from './store';
import { isFirstFrameComing } from './video-loading';

/** How long to wait for a frame that may never come, as behind a gate or without video. */
const IDLE_WAIT_MS = 3_000;
/** How long to wait while the player loads: on a slow start, other requests delay the video most. */
const LOADING_WAIT_MS = 15_000;

/** How long to wait for the first frame; 0 once it has come. */
function selectWaitMs(state: TheatreState): number {
  if (state.videoFirstFrame) return 0;
  return isFirstFrameComing(state) ? LOADING_WAIT_MS : IDLE_WAIT_MS;
}

/** Turns true for good once the video plays, or none comes: for requests that must not compete with it. */
export function useIsVideoSettled(): boolean {
  const [isOver, setOver] = useState(false);
  // Constant once the wait is over, so that later playback changes re-render no caller.
  const waitMs = useTheatreSelector((state) => (isOver ? 0 : selectWaitMs(state)));
  if (waitMs === 0 && !isOver) setOver(true);
  useEffect(() => {
    if (waitMs === 0) return;
    const timer = clock().setTimeout(() => setOver(true), waitMs);
    return () => clock().clearTimeout(timer);
  }, [waitMs]);
  return isOver;
}
