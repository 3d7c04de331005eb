import { useEffect } from 'react';
import { markRuntimeReady } from '#app/platform';
import { preloadScreen } from './navigator/preload';

/** An empty surface that lets the host start the script runtime early. Most hosts then open the feed. */
export function Warmup() {
  useEffect(() => {
    markRuntimeReady();
    preloadScreen('DiscoveryFeed');
  }, []);
  return null;
}
