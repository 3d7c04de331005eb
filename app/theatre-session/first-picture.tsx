import { createContext, type ReactNode, startTransition, useContext, useEffect, useState } from 'react';
import { clock } from '#app/platform';
import { useTheatreStoreApi } from './store';

/** A picture that takes longer is waiting for the network or a gate, which leaves the thread free for the rest. */
export const FIRST_PICTURE_WAIT_MS = 150;
/** Every store update restarts a transition, so on a slow phone the rest finally renders without one. */
const TRANSITION_LIMIT_MS = 1000;

const IsReleasedContext = createContext(true);

/** Releases every `AfterFirstPicture` below it, in one transition, once the video shows or has had its head start. */
export function FirstPictureProvider({ children }: { children?: ReactNode }) {
  const store = useTheatreStoreApi();
  const [isReleased, setReleased] = useState(false);
  useEffect(() => {
    if (isReleased) return;
    const release = () => startTransition(() => setReleased(true));
    const timers = [
      clock().setTimeout(release, FIRST_PICTURE_WAIT_MS),
      clock().setTimeout(() => setReleased(true), TRANSITION_LIMIT_MS),
    ];
    const unsubscribe = store.subscribe((state, before) => {
      if (state.videoFirstFrame && !before.videoFirstFrame) release();
    });
    return () => {
      unsubscribe();
      for (const timer of timers) clock().clearTimeout(timer);
    };
  }, [store, isReleased]);
  return <IsReleasedContext value={isReleased}>{children}</IsReleasedContext>;
}

/** Mounts its children after the theatre's first picture, and keeps them. Outside a theatre it mounts them at once. */
export const AfterFirstPicture = ({ children }: { children?: ReactNode }): ReactNode =>
  useContext(IsReleasedContext) && children;
