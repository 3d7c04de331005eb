import { useEffect } from 'react';
import { markRuntimeReady } from '#app/platform';

/** An empty surface that lets the host start the script runtime early. */
export function Warmup() {
  useEffect(markRuntimeReady, []);
  return null;
}
