import { createPort } from '../port';

export interface Chance {
  /** A random number from 0 up to 1, which parts this phone from the others. */
  draw(): number;
}

/** What `runAtSharedMoment` draws from. Unit tests install one that draws 0, so that they don't wait. */
export const chance = createPort<Chance>({ draw: () => Math.random() });
