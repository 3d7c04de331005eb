import { useEffect, useRef } from 'react';
import { cancelAnimation, useSharedValue, withTiming } from 'react-native-reanimated';
import type { CalloutEntry } from '../queue';

const FADE_MS = 200;

/** The queue's opacity. The first entry after an empty queue fades in, once; those that follow show at once. */
export function useCalloutEnterFade(entry: CalloutEntry | null, enabled = true) {
  const runtime = entry?.runtime;
  const opacity = useSharedValue(runtime?.has('fadedIn') ? 1 : 0);
  const isFirst = useRef(true);
  useEffect(() => {
    if (!runtime) isFirst.current = true;
    if (!runtime || !(enabled || runtime.has('fadedIn'))) return opacity.set(0);
    const fades = runtime.mark('fadedIn') && isFirst.current;
    isFirst.current = false;
    opacity.set(fades ? withTiming(1, { duration: FADE_MS }) : 1);
    return () => cancelAnimation(opacity);
  }, [runtime, enabled, opacity]);
  return { opacity };
}
