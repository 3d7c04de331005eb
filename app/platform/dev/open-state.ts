import { createStore } from 'zustand/vanilla';

// One state for the process, whatever the number of surfaces.
let isOpen = createStore(() => false);

export const openDevTools = (): void => isOpen.setState(true);
export const closeDevTools = (): void => isOpen.setState(false);
export const getDevToolsOpen = (): boolean => isOpen.getState();
export const subscribeDevTools = (listener: () => void): (() => void) => isOpen.subscribe(listener);

export function __resetDevToolsForTest(): void {
  isOpen = createStore(() => false);
}
