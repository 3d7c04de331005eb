import { useEffect } from 'react';
import { AppState } from 'react-native';
import { clock, useLatestRef } from '#app/platform';

/** How long after an exit a move to the background still counts as its cause. */
export const SETTLE_DELAY_MS = 500;

export type PlayerTransition =
  | { type: 'playerMounted' | 'appBackgrounded' | 'appForegrounded' | 'settleDismiss' }
  | { type: 'playerUnmounted'; reason: string };

interface PlayerMountLifecycle {
  enabled: boolean;
  isPlayerMounted: boolean;
  /** Receives each transition, also after the owner has unmounted. */
  dispatch(transition: PlayerTransition): void;
  getExitReason(): string;
}

/** Dispatches a player's mount and unmount, and the app's moves to and from the background around them. */
export function usePlayerMountLifecycle(options: PlayerMountLifecycle): void {
  const latest = useLatestRef(options);
  const isMounted = options.enabled && options.isPlayerMounted;
  useEffect(() => {
    if (!isMounted) return;
    const dispatch = (transition: PlayerTransition) => latest.current.dispatch(transition);
    const defer = (transition: PlayerTransition) => void Promise.resolve(transition).then(dispatch);
    dispatch({ type: 'playerMounted' });
    const appState = AppState.addEventListener('change', (state) => {
      if (state === 'background') dispatch({ type: 'appBackgrounded' });
      if (state === 'active') dispatch({ type: 'appForegrounded' });
    });
    return () => {
      const reason = latest.current.getExitReason();
      defer({ type: 'playerUnmounted', reason });
      if (reason === 'swipe') return appState.remove();
      clock().setTimeout(() => {
        appState.remove();
        defer({ type: 'settleDismiss' });
      }, SETTLE_DELAY_MS);
    };
  }, [isMounted, latest]);
}
