import { useSyncExternalStore } from 'react';
import { createStore } from 'zustand/vanilla';
import { type AnalyticsProperties, DEBUG_TOOLS_ENABLED } from '#app/platform';

/** A tracked event as the developer tools list it. */
export interface CapturedKavelEvent {
  id: number;
  name: string;
  properties: AnalyticsProperties;
}

/** The most events to keep. The oldest are dropped first, because the app may run for days. */
const CAPACITY = 500;

const store = createStore<{ events: readonly CapturedKavelEvent[] }>(() => ({ events: [] }));
let isEnabled = false;
let lastId = 0;

export const isKavelCaptureEnabled = (): boolean => isEnabled;

export function setKavelCaptureEnabled(enabled: boolean): void {
  isEnabled = enabled;
}

/** Called once at load: builds for developers list the events from the first one on. */
export function armKavelCaptureAtStartup(): void {
  if (DEBUG_TOOLS_ENABLED) setKavelCaptureEnabled(true);
}

export function captureKavelEvent(event: Omit<CapturedKavelEvent, 'id'>): void {
  store.setState(({ events }) => ({ events: [...events.slice(1 - CAPACITY), { id: ++lastId, ...event }] }));
}

export const getKavelCapturedSnapshot = (): readonly CapturedKavelEvent[] => store.getState().events;
export const subscribeKavelCapture = store.subscribe;

/** Some events are tracked while a component renders, when React lets no other component update. */
const subscribeAfterRender = (onChange: () => void) => store.subscribe(() => queueMicrotask(onChange));

export const useKavelCapturedEvents = (): readonly CapturedKavelEvent[] =>
  useSyncExternalStore(subscribeAfterRender, getKavelCapturedSnapshot);
