import { useState } from 'react';
import { useInterval } from '#app/platform';
import { useTheatreSelector } from '#app/theatre-session';

/** How long a video may stand still, as on a bad network, before the screen may sleep. */
const MAX_STANDSTILL_MS = 2 * 60_000;

/**
 * Whether the viewer watches the video: it plays, or did a moment ago and nobody has paused it. While it waits for data, the
 * phone would otherwise lock itself.
 */
export function useIsVideoWatched(): boolean {
  const isRunning = useTheatreSelector((state) => state.playbackState === 'playing');
  const isPaused = useTheatreSelector((state) => !state.isPlaying || state.playbackState === 'paused');
  const [isWatched, setWatched] = useState(isRunning);
  if (isRunning !== isWatched && (isRunning || isPaused)) setWatched(isRunning);
  useInterval(isWatched && !isRunning ? MAX_STANDSTILL_MS : null, () => setWatched(false));
  return isWatched;
}

interface WakeLockFacts {
  hasVideo: boolean;
  isPlayerPlaying: boolean;
  isChatOnly: boolean;
  /** Whether the theatre is a small player over another screen of the app. */
  isTheatreDocked: boolean;
}

/** Whether to keep the screen awake: while watching, or in chat-only mode. */
export const theatreHoldsWakeLock = (facts: WakeLockFacts): boolean =>
  facts.hasVideo && (facts.isPlayerPlaying || (facts.isChatOnly && !facts.isTheatreDocked));
