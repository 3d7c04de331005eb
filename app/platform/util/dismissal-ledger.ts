import { createStore, type StoreApi } from 'zustand/vanilla';

/**
 * The viewer's dismissals: keys, each at a stage. A dismissed item returns when it enters another stage, such
 * as a prediction's result. Immutable.
 */
export type DismissalLedger = ReadonlyMap<string, ReadonlySet<string>>;

/** The stage of items that have no stages. */
export const SINGLE_STAGE = '(single stage)';

/** The initial ledger, and the value after a reset. */
export const EMPTY_LEDGER: DismissalLedger = new Map();

export const isRefused = (ledger: DismissalLedger, key: string, stage = SINGLE_STAGE): boolean =>
  ledger.get(key)?.has(stage) === true;

export function withRefusal(ledger: DismissalLedger, key: string, stage = SINGLE_STAGE): DismissalLedger {
  if (isRefused(ledger, key, stage)) return ledger;
  return new Map(ledger).set(key, new Set(ledger.get(key)).add(stage));
}

export function withoutRefusal(ledger: DismissalLedger, key: string): DismissalLedger {
  if (!ledger.has(key)) return ledger;
  const next = new Map(ledger);
  next.delete(key);
  return next;
}

export const refusedKeys = (ledger: DismissalLedger): string[] => [...ledger.keys()];

/** A ledger that several surfaces read and write: what is dismissed on one of them is dismissed on all. */
export type DismissalLedgerStore = StoreApi<{ ledger: DismissalLedger }>;

export const createSharedDismissalLedger = (): DismissalLedgerStore =>
  createStore(() => ({ ledger: EMPTY_LEDGER }));
