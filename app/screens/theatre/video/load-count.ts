import { useEffect, useRef, useState } from 'react';
import { useAuthOptional } from '#app/session';
import { useTheatreStoreApi } from '#app/theatre-session';

/** Counts the broadcasts that start while the viewer is here. */
function useBroadcastCount(isOn: boolean): number {
  const [held, setHeld] = useState({ isOn, count: 0 });
  if (held.isOn === isOn) return held.count;
  const next = { isOn, count: isOn ? held.count + 1 : held.count };
  setHeld(next);
  return next.count;
}

/** Counts viewer changes while the stream is refused: the new viewer may be allowed to watch. */
function useAdmissionCount(): number {
  const store = useTheatreStoreApi();
  const viewer = useAuthOptional()?.token;
  const lastViewer = useRef(viewer);
  const [count, setCount] = useState(0);
  useEffect(() => {
    if (lastViewer.current === viewer) return;
    lastViewer.current = viewer;
    if (!store.getState().playerError) return;
    store.getState().setPlayerError(null);
    setCount((before) => before + 1);
  }, [store, viewer]);
  return count;
}

/** Rises whenever the stream is to be loaded from the start, with a new token. */
export const useLoadCount = (attempt: number, mayBeLive: boolean): number =>
  attempt + useBroadcastCount(mayBeLive) + useAdmissionCount();
