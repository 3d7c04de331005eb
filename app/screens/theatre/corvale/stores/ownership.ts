import { useEffect } from 'react';

/** An app-wide store that belongs to the holder that mounted last, so stacked theatres don't reset each other. */
export interface Owned {
  owner: object | null;
  /** Takes the store over and resets it. */
  claim(owner: object): void;
  /** Resets the store, unless another holder has claimed it since. */
  release(owner: object): void;
}

/** The `Owned` part of a store's state. A change of owner writes `reset`. */
export const ownership = <Reset extends object>(
  set: (change: Reset & Pick<Owned, 'owner'>) => void,
  get: () => Pick<Owned, 'owner'>,
  reset: Reset,
): Owned => ({
  owner: null,
  claim: (owner) => set({ ...reset, owner }),
  release(owner) {
    if (owner === get().owner) set({ ...reset, owner: null });
  },
});

/** Owns the store while the caller is mounted. */
export function useOwnership(store: { getState(): Owned }): void {
  useEffect(() => {
    const owner = {};
    store.getState().claim(owner);
    return () => store.getState().release(owner);
  }, [store]);
}
