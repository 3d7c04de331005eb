import { createContext, type ReactNode, useContext, useLayoutEffect, useState } from 'react';
import {
  type ColumnChatExpandedStore,
  createColumnChatExpandedStore,
  useIsColumnChatExpandedValue,
} from '#app/theatre-session';

/** The store outside a theatre, where there is no column to widen. */
const NO_COLUMN: ColumnChatExpandedStore = {
  ...createColumnChatExpandedStore(),
  request: () => () => {},
  relinquish() {},
};

const Context = createContext(NO_COLUMN);

export function useOwnedColumnChatExpandedApi(): ColumnChatExpandedStore {
  const [store] = useState(createColumnChatExpandedStore);
  return store;
}

/** Lets whatever is in the chat column ask for more room. */
export const ColumnChatExpandedProvider = ({
  value,
  children,
}: {
  value: ColumnChatExpandedStore;
  children?: ReactNode;
}) => <Context value={value}>{children}</Context>;

export const useIsColumnChatExpanded = (): boolean => useIsColumnChatExpandedValue(useContext(Context));

/** Keeps the column wide while `active`. */
export function useColumnChatExpandedRequestOn(
  store: ColumnChatExpandedStore,
  key: string,
  active: boolean,
): void {
  useLayoutEffect(() => {
    if (active) return store.request(key);
  }, [store, key, active]);
}

export const useColumnChatExpandedRequest = (key: string, active: boolean): void =>
  useColumnChatExpandedRequestOn(useContext(Context), key, active);
