import { createContext, type ReactNode, startTransition, useContext, useEffect, useState } from 'react';
import { clock } from '#app/platform';
import { useTheatreStoreApi } from './store';
import { isFirstFrameComing } from './video-loading';

/** How long the rest of the theatre waits when no picture is expected, as behind a gate or without video. */
export const FIRST_PICTURE_WAIT_MS = 150;
/**
 * How long the rest of the theatre waits for a slow picture. By then the video waits for the network, not the thread.
 */
export const SLOW_PICTURE_WAIT_MS = 600;
/** How long the rest may take in a transition, which every store update restarts. After that it renders without one. */
const TRANSITION_LIMIT_MS = 1200;

const IsReleasedContext = createContext(true);

/** Releases every `AfterFirstPicture` below it, in one transition, once the video shows or has had its head start. */
export function FirstPictureProvider({ children }: { children?: ReactNode }) {
  const store = useTheatreStoreApi();
  const [isReleased, setReleased] = useState(false);
  useEffect(() => {
    if (isReleased) return;
    let waitedMs = 0;
    let isReleasing = false;
    function check(): void {
      const state = store.getState();
      const waitMs = isFirstFrameComing(state) ? SLOW_PICTURE_WAIT_MS : FIRST_PICTURE_WAIT_MS;
      if (isReleasing || (!state.videoFirstFrame && waitedMs < waitMs)) return;
      isReleasing = true;
      startTransition(() => setReleased(true));
    }
    const checkAfter = (ms: number) =>
      clock().setTimeout(() => {
        waitedMs = ms;
        check();
      }, ms);
    const timers = [
      checkAfter(FIRST_PICTURE_WAIT_MS),
      checkAfter(SLOW_PICTURE_WAIT_MS),
      clock().setTimeout(() => setReleased(true), TRANSITION_LIMIT_MS),
    ];
    const unsubscribe = store.subscribe(check);
    return () => {
      unsubscribe();
      for (const timer of timers) clock().clearTimeout(timer);
    };
  }, [store, isReleased]);
  return <IsReleasedContext value={isReleased}>{children}</IsReleasedContext>;
}

export const useIsAfterFirstPicture = (): boolean => useContext(IsReleasedContext);

/** Mounts its children after the theatre's first picture, and keeps them. Outside a theatre it mounts them at once. */
export const AfterFirstPicture = ({ children }: { children?: ReactNode }): ReactNode =>
  useIsAfterFirstPicture() && children;
