import { createContext, type ReactNode, useContext, useState } from 'react';
import { useStore } from 'zustand';
import type { StoreApi } from 'zustand/vanilla';
import { lifecycle } from '#app/platform';

/** A store that changes only through methods of its own. */
export type ReadableStore<State> = Pick<StoreApi<State>, 'getState' | 'getInitialState' | 'subscribe'>;

/**
 * The store as views follow it: they hear of all that has changed in the background once, on the return. Nobody looks
 * before, but Android would keep every change to a view until then.
 */
const asSeen = <State,>(store: ReadableStore<State>): ReadableStore<State> => ({
  ...store,
  subscribe(listener) {
    const unsubscribe = store.subscribe((state, previous) => {
      if (lifecycle().getState() !== 'background') listener(state, previous);
    });
    const returns = lifecycle().subscribe((next) => {
      if (next !== 'background') listener(store.getState(), store.getState());
    });
    return () => {
      unsubscribe();
      returns.remove();
    };
  },
});

/**
 * A provider that creates one store per mount, and its hooks. The `Maybe` hooks return null outside the provider; the
 * others throw. A selector that builds an object or a list needs `useShallow`. `useSelector` is for what the viewer sees,
 * and stands still in the background; `useActingSelector` is for what acts there, too, and renders nothing.
 */
export function createStoreContext<State, Store extends ReadableStore<State>>(
  providerName: string,
  createPlaceholder: () => Store,
) {
  const Context = createContext<Store | null>(null);
  const SeenContext = createContext<ReadableStore<State> | null>(null);
  // Read outside the provider, so that the hooks can run there. Never written.
  const placeholder = createPlaceholder();

  function Provider({ create, children }: { create(): Store; children?: ReactNode }) {
    const [store] = useState(create);
    const [seen] = useState(() => asSeen<State>(store));
    return (
      <SeenContext value={seen}>
        <Context value={store}>{children}</Context>
      </SeenContext>
    );
  }
  const useMaybeApi = () => useContext(Context);
  function useApi(): Store {
    const store = useMaybeApi();
    if (!store) throw new Error(`This hook must be used within ${providerName}`);
    return store;
  }
  function useMaybeSelector<T>(selector: (state: State) => T): T | null {
    const seen = useContext(SeenContext);
    return useStore(seen ?? placeholder, (state: State) => (seen ? selector(state) : null));
  }
  function useSelector<T>(selector: (state: State) => T): T {
    useApi();
    return useMaybeSelector(selector) as T;
  }
  function useActingSelector<T>(selector: (state: State) => T): T {
    return useStore(useApi(), selector);
  }
  return { Provider, useApi, useMaybeApi, useSelector, useMaybeSelector, useActingSelector };
}
