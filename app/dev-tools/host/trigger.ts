import { useMemo, useSyncExternalStore } from 'react';
import { subscribeHostDevToolsRequested } from '#app/host';
import { closeDevTools, getDevToolsOpen, openDevTools, subscribeDevTools } from '#app/platform';

let isStarted = false;

/** From the first call on, a request of the host opens the tools. The host decides who may ask. */
export function startHostDevToolsTrigger(): void {
  if (isStarted) return;
  isStarted = true;
  subscribeHostDevToolsRequested(openDevTools);
}

/** Honours a request that the host received before the script was running. */
export function applyPendingHostDevToolsOpen(pending: boolean): void {
  if (pending) openDevTools();
}

export function useDevToolsTrigger() {
  const isOpen = useSyncExternalStore(subscribeDevTools, getDevToolsOpen);
  return useMemo(() => ({ isOpen, close: closeDevTools }), [isOpen]);
}

export function __resetHostDevToolsTriggerForTest(): void {
  isStarted = false;
}
