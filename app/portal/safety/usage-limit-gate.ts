import { useStore } from 'zustand';
import { createStore } from 'zustand/vanilla';

const isActive = createStore(() => false);
let holders = 0;
/** Incremented by a reset, which invalidates earlier releases. */
let generation = 0;

function changeHolders(count: number): void {
  holders = count;
  isActive.setState(holders > 0);
}

/** Hides the app's screens until the returned function is called. */
export function acquireUsageLimitGate(): () => void {
  const taken = generation;
  let isHeld = true;
  changeHolders(holders + 1);
  return () => {
    if (!isHeld || taken !== generation) return;
    isHeld = false;
    changeHolders(holders - 1);
  };
}

export const useUsageLimitGateActive = (): boolean => useStore(isActive);

export function resetUsageLimitGateForTest(): void {
  generation++;
  changeHolders(0);
}
