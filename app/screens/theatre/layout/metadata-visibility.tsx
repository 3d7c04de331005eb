import { createContext, type ReactNode, useContext, useState, useSyncExternalStore } from 'react';
import { createListeners, noop } from '#app/platform';

export type MetadataVisibility = 'shown' | 'hidden';

export interface MetadataInputs {
  isPortrait: boolean;
  controlsVisible: boolean;
}

export interface MetadataStateStore {
  getState(): MetadataVisibility;
  subscribe(listener: () => void): () => void;
  /** Lets the metadata show again after `deactivate` has hidden it. */
  activate(): void;
  deactivate(): void;
  setInputs(inputs: MetadataInputs): void;
  setMiniOrPiP(isSmall: boolean): void;
}

/**
 * The metadata's visibility: over a landscape video it follows the controls; under a portrait one it stays.
 */
export function createMetadataStateStore(inputs: MetadataInputs, miniOrPiP: boolean): MetadataStateStore {
  const listeners = createListeners();
  const facts = { ...inputs, miniOrPiP, isActive: true };
  const getState = (): MetadataVisibility =>
    facts.isActive && !facts.miniOrPiP && (facts.isPortrait || facts.controlsVisible) ? 'shown' : 'hidden';
  function change(next: Partial<typeof facts>): void {
    const before = getState();
    Object.assign(facts, next);
    if (getState() !== before) listeners.notify();
  }
  return {
    getState,
    subscribe: (listener) => listeners.add(listener).remove,
    activate: () => change({ isActive: true }),
    deactivate: () => change({ isActive: false }),
    setInputs: ({ isPortrait, controlsVisible }) => change({ isPortrait, controlsVisible }),
    setMiniOrPiP: (isSmall) => change({ miniOrPiP: isSmall }),
  };
}

const NO_METADATA: MetadataStateStore = {
  getState: () => 'hidden',
  subscribe: () => noop,
  activate() {},
  deactivate() {},
  setInputs() {},
  setMiniOrPiP() {},
};

const Context = createContext(NO_METADATA);

export function useOwnedMetadataStateApi(inputs: MetadataInputs, miniOrPiP = false): MetadataStateStore {
  const [store] = useState(() => createMetadataStateStore(inputs, miniOrPiP));
  return store;
}

export const MetadataStateProvider = ({
  value,
  children,
}: {
  value: MetadataStateStore;
  children?: ReactNode;
}) => <Context value={value}>{children}</Context>;

export const useMetadataStateValue = (store: MetadataStateStore): MetadataVisibility =>
  useSyncExternalStore(store.subscribe, store.getState, store.getState);

export const useMetadataVisibility = (): MetadataVisibility => useMetadataStateValue(useContext(Context));
