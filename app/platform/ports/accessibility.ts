import { createListeners, type Subscription } from '../listeners';
import { createPort } from '../port';

export interface AccessibilityFacts {
  isScreenReaderOn: boolean;
  isReduceMotionOn: boolean;
}

export interface Accessibility {
  /** The last known settings; both are false until the device reports. */
  get(): AccessibilityFacts;
  subscribe(listener: (facts: AccessibilityFacts) => void): Subscription;
  announce(text: string): void;
}

export function createManualAccessibility() {
  let facts: AccessibilityFacts = { isScreenReaderOn: false, isReduceMotionOn: false };
  const listeners = createListeners<[AccessibilityFacts]>();
  const announced: string[] = [];
  return {
    get: () => facts,
    subscribe: listeners.add,
    announce: (text: string) => void announced.push(text),
    announced,
    set(change: Partial<AccessibilityFacts>) {
      facts = { ...facts, ...change };
      listeners.notify(facts);
    },
  } satisfies Accessibility & Record<string, unknown>;
}

export const accessibility = createPort<Accessibility>(createManualAccessibility());
