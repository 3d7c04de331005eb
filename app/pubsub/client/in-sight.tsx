import { createContext, type ReactNode, useCallback, useContext, useEffect, useRef, useState } from 'react';
import { useStore } from 'zustand';
import { createStore } from 'zustand/vanilla';

const createSight = (isInSight: boolean) => createStore(() => ({ isInSight }));

// A store, so that no reader of a fact renders when the player becomes small.
const SightContext = createContext(createSight(true));

/**
 * Tells the facts below it whether the viewer can see them. A small player shows none of the theatre's, and a profile only
 * those of the open tab.
 */
export function FactsInSight({ isInSight, children }: { isInSight: boolean; children?: ReactNode }) {
  const [sight] = useState(() => createSight(isInSight));
  useEffect(() => sight.setState({ isInSight }), [sight, isInSight]);
  return <SightContext value={sight}>{children}</SightContext>;
}

export const useIsInSight = (): boolean => useStore(useContext(SightContext), ({ isInSight }) => isInSight);

/**
 * Returns a function that runs a read now, or leaves it until the fact is in sight again. Then `reread` runs, once for all
 * that were left.
 */
export function useWhenInSight(actsUnseen: boolean, reread: () => void): (read: () => void) => void {
  const sight = useContext(SightContext);
  const isOutdated = useRef(false);
  useEffect(
    () =>
      sight.subscribe(({ isInSight }) => {
        if (!isInSight || !isOutdated.current) return;
        isOutdated.current = false;
        reread();
      }),
    [sight, reread],
  );
  return useCallback(
    (read) => {
      if (actsUnseen || sight.getState().isInSight) read();
      else isOutdated.current = true;
    },
    [sight, actsUnseen],
  );
}
