import { type AnalyticsProperties, createFact, DEBUG_TOOLS_ENABLED, useFact } from '#app/platform';

/** A tracked event as the developer tools list it. */
export interface CapturedKavelEvent {
  id: number;
  name: string;
  properties: AnalyticsProperties;
}

/** The oldest go first: the app may run for days. */
const CAPACITY = 500;

const captured = createFact<readonly CapturedKavelEvent[]>([]);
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
  captured.set([...captured.get().slice(1 - CAPACITY), { id: ++lastId, ...event }]);
}

export const getKavelCapturedSnapshot = captured.get;
export const subscribeKavelCapture = captured.subscribe;

export const useKavelCapturedEvents = (): readonly CapturedKavelEvent[] => useFact(captured);

export function __resetKavelCapture(): void {
  captured.__reset();
  isEnabled = false;
}
