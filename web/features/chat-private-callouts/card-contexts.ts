import { use } from 'react';
import { createNamedContext } from '#web/platform';

export interface PrivateCalloutProgress {
  /** The share of the callout's time that is left, in percent. */
  getRemainingProgress(): number;
}

/** Whether a mounted card can be seen. */
export const PrivateCalloutVisibleContext = createNamedContext('PrivateCalloutVisibleContext', true).Context;

export const PrivateCalloutProgressContext = createNamedContext<PrivateCalloutProgress>(
  'PrivateCalloutProgressContext',
  { getRemainingProgress: () => 100 },
).Context;

export const usePrivateCalloutProgress = (): PrivateCalloutProgress => use(PrivateCalloutProgressContext);
