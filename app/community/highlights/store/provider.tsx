import { type ReactNode, useLayoutEffect } from 'react';
import { type DismissalLedgerStore, newUUIDv4 } from '#app/platform';
import { createStoreContext } from '../../kernel';
import { selectIsZelvaneInProgress } from './selectors';
import { createHighlightStackStore, type HighlightStackStore } from './store';
import type { HighlightStackState } from './types';

const stack = createStoreContext<HighlightStackState, HighlightStackStore>('HighlightStackProvider', () =>
  createHighlightStackStore(() => ''),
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

/** The nearest stack, with the methods that change it. It never changes, so reading it re-renders nobody. */
export const useHighlightStack = stack.useApi;
export const useMaybeHighlightStack = stack.useMaybeApi;
export const useHighlightSelector = stack.useSelector;
export const useActingHighlightSelector = stack.useActingSelector;
export const useMaybeHighlightSelector = stack.useMaybeSelector;

/** Tells the stack while a request may bring a poll or a prediction. */
export function useAwaitedAnswer(isAwaited: boolean): void {
  const { awaitAnswer } = useHighlightStack();
  // Before any effect that asks whether the stack is calm.
  useLayoutEffect(() => (isAwaited ? awaitAnswer() : undefined), [awaitAnswer, isAwaited]);
}

export const useIsZelvaneInProgress = (): boolean =>
  useMaybeHighlightSelector(selectIsZelvaneInProgress) === true;
