import { useCallback, useState } from 'react';
import { useTheatreStoreApi } from '#app/theatre-session';

/** Loads the theatre's video again, whatever stopped it. What the viewer has paused stays paused. */
export function useRestart() {
  const store = useTheatreStoreApi();
  const [attempt, setAttempt] = useState(0);
  const restart = useCallback(() => {
    const theatre = store.getState();
    theatre.setPlayerError(null);
    theatre.setPlaybackState('idle');
    theatre.setVideoFirstFrame(false);
    setAttempt((count) => count + 1);
  }, [store]);
  return { attempt, restart };
}
