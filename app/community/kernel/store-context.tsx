import { createContext, type ReactNode, useContext, useState } from 'react';
import { useStore } from 'zustand';
import type { StoreApi } from 'zustand/vanilla';

/** A store that changes only through methods of its own. */
export type ReadableStore<State> = Pick<StoreApi<State>, 'getState' | 'getInitialState' | 'subscribe'>;

/**
 * A provider that creates one store per mount, and its hooks. The `Maybe` hooks return null outside the provider; the
 * others throw. A selector that builds an object or a list needs `useShallow`.
 */
export function createStoreContext<State, Store extends ReadableStore<State>>(
  providerName: string,
  createPlaceholder: () => Store,
) {
  const Context = createContext<Store | null>(null);
  // Read outside the provider, so that the hooks can run there. Never written.
  const placeholder = createPlaceholder();

  function Provider({ create, children }: { create(): Store; children?: ReactNode }) {
    const [store] = useState(create);
    return <Context value={store}>{children}</Context>;
  }
  const useMaybeApi = () => useContext(Context);
  function useApi(): Store {
    const store = useMaybeApi();
    if (!store) throw new Error(`This hook must be used within ${providerName}`);
    return store;
  }
  function useSelector<T>(selector: (state: State) => T): T {
    return useStore(useApi(), selector);
  }
  function useMaybeSelector<T>(selector: (state: State) => T): T | null {
    const store = useMaybeApi();
    return useStore(store ?? placeholder, (state: State) => (store ? selector(state) : null));
  }
  return { Provider, useApi, useMaybeApi, useSelector, useMaybeSelector };
}
