import { createContext, useContext, useEffect } from 'react';
import { clock, noop, whenIdle } from '#app/platform';
import type { RouteName } from './routes';

/** The gaps between a screen's first renders count as idle too, so the preload lets them pass. */
const SETTLE_MS = 300;

/** The navigator provides the function that loads a screen's code. */
export const ScreenPreloadContext = createContext<(name: RouteName) => void>(noop);

/** Loads the code of a screen that the viewer is likely to open next, once `isDue` holds and the thread is idle. */
export function useScreenPreload(name: RouteName, isDue: boolean): void {
  const preload = useContext(ScreenPreloadContext);
  useEffect(() => {
    if (!isDue) return;
    let cancelIdle: () => void = noop;
    const timer = clock().setTimeout(() => {
      cancelIdle = whenIdle(() => preload(name));
    }, SETTLE_MS);
    return () => {
      clock().clearTimeout(timer);
      cancelIdle();
    };
  }, [preload, name, isDue]);
}
