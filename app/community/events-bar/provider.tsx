import type { ReactNode } from 'react';
import type { DismissalLedgerStore } from '#app/platform';
import { createStoreContext } from '../kernel';
import { createEventsBarStore, type EventsBarStore } from './store';
import type { EventsBarState } from './types';

let showings = 0;
const nextShowingId = () => `eb-${++showings}`;

const bar = createStoreContext<EventsBarState, EventsBarStore>('EventsBarProvider', () =>
  createEventsBarStore(() => ''),
);

/** Holds one bar for as long as it is mounted. `dismissals` is the ledger that it shares with the highlight stack. */
export const EventsBarProvider = ({
  dismissals,
  children,
}: {
  dismissals?: DismissalLedgerStore;
  children?: ReactNode;
}) => <bar.Provider create={() => createEventsBarStore(nextShowingId, dismissals)}>{children}</bar.Provider>;

/** The nearest bar, with the methods that change it. It never changes, so reading it re-renders nobody. */
export const useEventsBar = bar.useApi;
export const useMaybeEventsBar = bar.useMaybeApi;
export const useEventsBarSelector = bar.useSelector;
export const useActingEventsBarSelector = bar.useActingSelector;
