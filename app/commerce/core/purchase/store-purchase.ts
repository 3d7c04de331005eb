import { useStore } from 'zustand';
import { createStore } from 'zustand/vanilla';
import type { PurchaseResponse } from '../bridge';

export type StorePurchaseOutcome =
  | { status: 'bought' | 'cancelled' | 'pending' }
  | { status: 'failed'; error: unknown }
  /** Another purchase is in flight, so the store wasn't called. */
  | { status: 'busy' };

const inFlight = createStore(() => false);

export const isStorePurchaseInFlight = inFlight.getState;

/** Whether a store purchase is in flight anywhere in the app, even one whose sheet has closed. */
export const useIsStorePurchaseInFlight = (): boolean => useStore(inFlight);

/** Runs a store purchase, unless another is in flight anywhere in the app. Never retries, never rejects. */
export async function runStorePurchase(buy: () => Promise<PurchaseResponse>): Promise<StorePurchaseOutcome> {
  if (inFlight.getState()) return { status: 'busy' };
  inFlight.setState(true);
  try {
    const { success, pending } = await buy();
    if (success === true) return { status: 'bought' };
    return { status: pending === true ? 'pending' : 'cancelled' };
  } catch (error) {
    return { status: 'failed', error };
  } finally {
    inFlight.setState(false);
  }
}
