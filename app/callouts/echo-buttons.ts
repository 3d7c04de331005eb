import { useStore } from 'zustand';
import { createStore } from 'zustand/vanilla';

/** The callouts whose echo button has been used. Kept outside the rows, which the transcript recycles. */
const consumed = createStore<ReadonlySet<string>>(() => new Set());

export const getInlineCalloutCtaConsumed = (calloutId: string): boolean => consumed.getState().has(calloutId);

export function markInlineCalloutCtaConsumed(calloutId: string): void {
  if (!getInlineCalloutCtaConsumed(calloutId)) consumed.setState((ids) => new Set(ids).add(calloutId), true);
}

/** Turns an echo's button back on. */
export function clearInlineCalloutCtaConsumed(calloutId: string): void {
  const ids = new Set(consumed.getState());
  if (ids.delete(calloutId)) consumed.setState(ids, true);
}

/** Runs an echo button's action unless the button is used up. An action that returns true uses it up. */
export function spendInlineCalloutCta(action: (calloutId: string) => boolean, calloutId: string): boolean {
  const isSpent = !getInlineCalloutCtaConsumed(calloutId) && action(calloutId);
  if (isSpent) markInlineCalloutCtaConsumed(calloutId);
  return isSpent;
}

export const useInlineCalloutCtaConsumed = (calloutId: string | undefined): boolean =>
  useStore(consumed, (ids) => calloutId !== undefined && ids.has(calloutId));

export const __resetInlineCalloutCtaConsumedStore = (): void => consumed.setState(new Set(), true);
