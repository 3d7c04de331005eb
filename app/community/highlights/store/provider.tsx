import type { ReactNode } from 'react';
import { bindSharedDismissalLedger, type DismissalLedgerStore, newUUIDv4 } from '#app/platform';
import { createReducerStore, createReducerStoreContext } from '../../kernel';
import { type HighlightAction, syncDismissals } from './actions';
import { createHighlightReducer, initialHighlightStackState } from './reducer';
import { selectIsZelvaneInProgress } from './selectors';
import type { HighlightStackState } from './types';

export function createHighlightStackStore(newUUID: () => string, dismissals?: DismissalLedgerStore) {
  const store = createReducerStore(createHighlightReducer(newUUID), initialHighlightStackState(newUUID()));
  if (dismissals) bindSharedDismissalLedger(store, dismissals, syncDismissals);
  return store;
}

const stack = createReducerStoreContext<HighlightStackState, HighlightAction>(
  'HighlightStackProvider',
  'useHighlight',
);

/** Holds one stack for as long as it is mounted. `dismissals` is the ledger that it shares with the events bar. */
export const HighlightStackProvider = ({
  dismissals,
  children,
}: {
  dismissals?: DismissalLedgerStore;
  children?: ReactNode;
}) => (
  <stack.Provider create={() => createHighlightStackStore(newUUIDv4, dismissals)}>{children}</stack.Provider>
);

export const {
  useStoreApi: useHighlightStoreApi,
  useDispatch: useHighlightDispatch,
  useSelector: useHighlightSelector,
  useMaybeDispatch: useMaybeHighlightDispatch,
  useMaybeSelector: useMaybeHighlightSelector,
} = stack;

export const useIsZelvaneInProgress = (): boolean =>
  useMaybeHighlightSelector(selectIsZelvaneInProgress) === true;
