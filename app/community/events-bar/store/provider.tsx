/*
 * Puts the events bar's reducer behind a React context, so that the components under one provider
 * share one bar. A ledger, if given, is bound to the store with `syncDismissals` as the action
 * that carries it in.
 */
import type { ReactNode } from 'react';
import { bindSharedDismissalLedger, type DismissalLedgerStore } from '#app/platform';
import { createReducerStore, createReducerStoreContext } from '../../kernel';
import { type EventsBarAction, syncDismissals } from './actions';
import { createEventsBarReducer, initialEventsBarState } from './reducer';
import type { EventsBarState } from './types';

/**
 * `newUUID` gives the first `uuid` here, and the reducer calls it again when the bar empties.
 */
export function createEventsBarStore(newUUID: () => string, dismissals?: DismissalLedgerStore) {
  const store = createReducerStore(createEventsBarReducer(newUUID), initialEventsBarState(newUUID()));
  if (dismissals) bindSharedDismissalLedger(store, dismissals, syncDismissals);
  return store;
}

/**
 * Counts for the whole module, so two bars mounted at once draw different ids, such as eb-1 and
 * eb-2.
 */
let showings = 0;
const nextShowingId = () => `eb-${++showings}`;

const bar = createReducerStoreContext<EventsBarState, EventsBarAction>('EventsBarProvider', 'useEventsBar');

/** Holds one bar for as long as it is mounted. `dismissals` is the ledger that it shares with the highlight stack. */
export const EventsBarProvider = ({
  dismissals,
  children,
}: {
  dismissals?: DismissalLedgerStore;
  children?: ReactNode;
}) => <bar.Provider create={() => createEventsBarStore(nextShowingId, dismissals)}>{children}</bar.Provider>;

export const {
  useStoreApi: useEventsBarStoreApi,
  useDispatch: useEventsBarDispatch,
  useSelector: useEventsBarSelector,
  useMaybeDispatch: useMaybeEventsBarDispatch,
  useMaybeSelector: useMaybeEventsBarSelector,
} = bar;
