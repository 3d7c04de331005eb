import { createStore, type StoreApi } from 'zustand/vanilla';

/**
 * What the viewer has refused: keys, each at a stage. What a key names comes back when it enters another stage, as a
 * prediction does with its result. A ledger never changes: another value is another ledger.
 */
export type DismissalLedger = ReadonlyMap<string, ReadonlySet<string>>;

/** The stage of whatever has none. */
export const SINGLE_STAGE = '(single stage)';

/** Where every holder begins, and what it goes back to. */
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

export type DismissalLedgerStore = StoreApi<{ ledger: DismissalLedger }>;

export const createSharedDismissalLedger = (): DismissalLedgerStore =>
  createStore(() => ({ ledger: EMPTY_LEDGER }));

/**
 * Keeps a surface's own ledger and the shared one the same, for as long as both live. The surface's reducer takes the
 * ledger of the action as it is: a copy of it would go round forever.
 */
export function bindSharedDismissalLedger<Action>(
  surface: StoreApi<{ state: { dismissed: DismissalLedger }; dispatch(action: Action): void }>,
  shared: DismissalLedgerStore,
  syncDismissals: (ledger: DismissalLedger) => Action,
): void {
  const sync = (ledger: DismissalLedger) => surface.getState().dispatch(syncDismissals(ledger));
  surface.subscribe(({ state: { dismissed } }) => {
    if (dismissed !== shared.getState().ledger) shared.setState({ ledger: dismissed });
  });
  shared.subscribe(({ ledger }) => sync(ledger));
  sync(shared.getState().ledger);
}
