import type { CheerRequest } from '../cheermotes';
import { effectiveZibs } from './tiers';

export type QuickCheerState = 'collapsed' | 'selected' | 'stacking' | 'processing' | 'sent';

export interface QuickCheerSelection {
  cheermotePrefix: string;
  /** The selected amount; null only while collapsed. */
  zibValue: number | null;
  state: QuickCheerState;
}

/** A stack of taps that is sent as one cheer when its countdown ends. */
export interface PendingCheer {
  totalZibs: number;
  tapAmounts: readonly number[];
  /** The countdown runs from here: the latest tap, moved on by any time held since. */
  startedAtMs: number;
  heldSinceMs: number | null;
}

interface StackTapResult {
  selection: QuickCheerSelection;
  pending: PendingCheer | null;
  action: 'none' | 'select' | 'add';
}

/** Returns to rest on the selected amount, or on the fallback if that amount isn't offered. */
export function toIdle(
  selection: QuickCheerSelection,
  amounts: readonly number[],
  fallback: number | null,
): QuickCheerSelection {
  const zibValue = amounts.find((amount) => amount === selection.zibValue) ?? fallback;
  return { ...selection, zibValue, state: zibValue === null ? 'collapsed' : 'selected' };
}

export const toProcessing = (selection: QuickCheerSelection): QuickCheerSelection => ({
  ...selection,
  state: 'processing',
});

export const toSent = (selection: QuickCheerSelection): QuickCheerSelection => ({
  ...selection,
  state: 'sent',
});

/** A stack that is counting down keeps its amount, and is sent with the new cheermote. */
export function reduceCheermoteSelected(
  selection: QuickCheerSelection,
  cheermotePrefix: string,
  amounts: readonly number[],
  fallback: number | null,
): QuickCheerSelection {
  const next = { ...selection, cheermotePrefix };
  return next.state === 'collapsed' || next.state === 'selected' ? toIdle(next, amounts, fallback) : next;
}

/** A first tap selects an amount. A tap on the selected amount starts a stack, and from then on every tap adds. */
export function reduceStackTap(
  selection: QuickCheerSelection,
  pending: PendingCheer | null,
  amount: number,
  nowMs: number,
): StackTapResult {
  if (selection.state === 'processing' || selection.state === 'sent')
    return { selection, pending, action: 'none' };
  if (!pending && amount !== selection.zibValue) {
    return { selection: { ...selection, zibValue: amount, state: 'selected' }, pending, action: 'select' };
  }
  return {
    selection: { ...selection, zibValue: amount, state: 'stacking' },
    pending: {
      totalZibs: (pending?.totalZibs ?? 0) + amount,
      tapAmounts: [...(pending?.tapAmounts ?? []), amount],
      startedAtMs: nowMs,
      heldSinceMs: pending?.heldSinceMs ?? null,
    },
    action: 'add',
  };
}

export const holdPending = (pending: PendingCheer, nowMs: number): PendingCheer => ({
  ...pending,
  heldSinceMs: nowMs,
});

/** Resumes with the time that was left at the hold, or in full after a tap during the hold. */
export function releasePending(pending: PendingCheer, nowMs: number): PendingCheer {
  const { heldSinceMs, startedAtMs } = pending;
  if (heldSinceMs === null) return pending;
  return {
    ...pending,
    startedAtMs: startedAtMs + nowMs - Math.max(heldSinceMs, startedAtMs),
    heldSinceMs: null,
  };
}

export function buildStackRequest(prefix: string, pending: PendingCheer, minimum: number): CheerRequest {
  const { totalZibs, tapAmounts } = pending;
  const zibs = effectiveZibs(totalZibs, minimum);
  return {
    content: `${prefix}${zibs}`,
    zibs,
    cheermote: prefix,
    quickCheer: { type: tapAmounts.length > 1 ? 'multi' : 'single', tapAmounts },
  };
}
