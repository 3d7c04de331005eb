import { useEffect, useId } from 'react';
import { create } from 'zustand';

const useHints = create<{ holder: string | null; openLayers: number }>(() => ({
  holder: null,
  openLayers: 0,
}));

/** Makes hints wait while the caller, a modal, sheet or popover, is open. */
export function useDelayHints(isOpen: boolean): void {
  useEffect(() => {
    if (!isOpen) return;
    useHints.setState(({ openLayers }) => ({ openLayers: openLayers + 1 }));
    return () => useHints.setState(({ openLayers }) => ({ openLayers: openLayers - 1 }));
  }, [isOpen]);
}

/**
 * Lets hints that open unasked take turns. A due hint gets the turn once no other hint has it and no modal, sheet or
 * popover is open. It keeps the turn until it is no longer due, whatever opens meanwhile.
 */
export function useHintTurn(isDue: boolean): boolean {
  const id = useId();
  const mayTake = useHints(({ holder, openLayers }) => isDue && holder === null && openLayers === 0);

  useEffect(() => {
    // Another hint may have taken the turn in the same commit.
    if (mayTake) useHints.setState(({ holder }) => ({ holder: holder ?? id }));
  }, [mayTake, id]);

  useEffect(() => {
    if (isDue) return () => useHints.setState(({ holder }) => ({ holder: holder === id ? null : holder }));
  }, [isDue, id]);

  return useHints(({ holder }) => isDue && holder === id);
}
