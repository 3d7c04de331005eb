import { createListeners, type Subscription } from '../listeners';

export type FlagOverrideValue = boolean | string | number | null;
export type FlagOverrides = Readonly<Record<string, FlagOverrideValue>>;

const NONE: FlagOverrides = Object.freeze({});

let overrides = NONE;
// A fast path: every flag read checks this, and most builds have no overrides.
let active = false;
const listeners = createListeners();

/** The developer's value for the flag. A null is an override too; undefined means there is none. */
export function getDevFlagOverride(name: string): FlagOverrideValue | undefined {
  return active && Object.hasOwn(overrides, name) ? overrides[name] : undefined;
}

export const getDevFlagOverrides = (): FlagOverrides => overrides;

export function setDevFlagOverrides(next: FlagOverrides): void {
  overrides = next;
  active = Object.keys(next).length > 0;
  listeners.notify();
}

export const devFlagOverridesController = {
  subscribe: (listener: () => void): Subscription => listeners.add(listener),
};

export function __resetDevFlagOverrides(): void {
  overrides = NONE;
  active = false;
}
