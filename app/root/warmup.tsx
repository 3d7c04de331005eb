import { useEffect } from 'react';
import { markRuntimeReady } from '#app/platform';

/** Lets the host start the script runtime ahead of need. */
export function Warmup() {
  useEffect(markRuntimeReady, []);
  return null;
}
