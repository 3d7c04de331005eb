import { useSyncExternalStore } from 'react';

const listeners = new Set<() => void>();
let holders = 0;
/** Raised by a reset: what was taken before it can't be given back. */
let generation = 0;

const isActive = () => holders > 0;

function changeHolders(count: number): void {
  const wasActive = isActive();
  holders = count;
  if (isActive() === wasActive) return;
  for (const listener of [...listeners]) listener();
}

/** Puts the app away until the returned function is called. */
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

function subscribe(listener: () => void): () => void {
  listeners.add(listener);
  return () => void listeners.delete(listener);
}

export const useUsageLimitGateActive = (): boolean => useSyncExternalStore(subscribe, isActive, isActive);

export function resetUsageLimitGateForTest(): void {
  generation++;
  changeHolders(0);
}
