import { useEffect, useState } from 'react';
import { Image } from 'react-native';
import { noop } from '#app/platform';
import type { TrovikDamageState } from '../model';
import { drawsAvifAlpha, TROVIK_ART, TROVIK_ART_FALLBACK } from './media';

/** Chooses between the prize's still and its break clip. A new `resetKey` forgets how the clip loaded. */
export function useTrovikBreakMedia(
  resetKey: string,
  damageState: TrovikDamageState,
  { isBroken, breakIsNextBeat }: { isBroken: boolean; breakIsNextBeat: boolean },
) {
  const [stills, setStills] = useState(drawsAvifAlpha() ? TROVIK_ART : TROVIK_ART_FALLBACK);
  const [clip, setClip] = useState({ resetKey, isReady: false, hasFailed: false });
  if (clip.resetKey !== resetKey) setClip({ resetKey, isReady: false, hasFailed: false });

  // The final hit can jump to the last still from any stage.
  useEffect(() => {
    for (const uri of new Set([stills.ALMOST_BROKEN, TROVIK_ART_FALLBACK.ALMOST_BROKEN]))
      Image.prefetch(uri).catch(noop);
  }, [stills]);

  const { isReady, hasFailed } = clip;
  return {
    stills,
    showsStill: !isBroken || !(isReady || hasFailed),
    /** Mounted early, so that the clip has loaded when the prize bursts. */
    mountsBreakVideo: !hasFailed && (isBroken || breakIsNextBeat || damageState === 'ALMOST_BROKEN'),
    playsBreakVideo: isBroken && !hasFailed,
    onStillError: () => setStills(TROVIK_ART_FALLBACK),
    onBreakReady: () => setClip((state) => ({ ...state, isReady: true })),
    onBreakError: () => setClip((state) => ({ ...state, hasFailed: true })),
  };
}

export type TrovikBreakMedia = ReturnType<typeof useTrovikBreakMedia>;
