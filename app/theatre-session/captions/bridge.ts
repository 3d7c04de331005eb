import { useEffect } from 'react';
import { clock, type TimerHandle } from '#app/platform';
import { useTheatreStoreApi } from '../store/context';
import type { TheatreStore } from '../store/store';
import { useCaptionPreferences } from './preferences';

/** How long a caption can show. Not every stream clears its last one when the speech ends. */
const CUE_TIMEOUT_MS = 10_000;

/** Ends each caption after a long silence. A pause keeps it. */
function endOldCaptions(store: TheatreStore): () => void {
  let timer: TimerHandle = null;
  const unsubscribe = store.subscribe((state, previous) => {
    if (state.captionCueSeq === previous.captionCueSeq && state.isPlaying === previous.isPlaying) return;
    clock().clearTimeout(timer);
    if (state.captionCue && state.isPlaying)
      timer = clock().setTimeout(() => state.setCaptionCue(null), CUE_TIMEOUT_MS);
  });
  return () => {
    unsubscribe();
    clock().clearTimeout(timer);
  };
}

/**
 * Loads and stores the viewer's caption preferences, and ends old captions, also while none is on screen. Mount it once
 * in each theatre.
 */
export function CaptionBridge(): null {
  const store = useTheatreStoreApi();
  useCaptionPreferences();
  useEffect(() => endOldCaptions(store), [store]);
  return null;
}
