import { createContext, type ReactNode, useContext, useState, useSyncExternalStore } from 'react';
import { createStore, type StoreApi } from 'zustand/vanilla';
import { noop } from '#app/platform';

export type ReducerStore<State, Action> = StoreApi<{ state: State; dispatch(action: Action): void }>;

/** A store that changes by actions. An action that returns the same state notifies nobody. */
export const createReducerStore = <State, Action>(
  reducer: (state: State, action: Action) => State,
  initial: State,
): ReducerStore<State, Action> =>
  createStore((set) => ({
    state: initial,
    dispatch: (action) =>
      set((current) => {
        const state = reducer(current.state, action);
        return state === current.state ? current : { state };
      }),
  }));

const subscribeToNothing = () => noop;

/**
 * A provider that creates one reducer store per mount, and its hooks. The `Maybe` hooks return null outside the
 * provider; the others throw. A selector that builds an object or a list needs `useShallow`.
 */
export function createReducerStoreContext<State, Action>(providerName: string, hookPrefix: string) {
  const Context = createContext<ReducerStore<State, Action> | null>(null);

  function Provider({ create, children }: { create(): ReducerStore<State, Action>; children?: ReactNode }) {
    const [store] = useState(create);
    return <Context value={store}>{children}</Context>;
  }
  function useRequiredStore(hook: string): ReducerStore<State, Action> {
    const store = useContext(Context);
    if (!store) throw new Error(`${hookPrefix}${hook} must be used within ${providerName}`);
    return store;
  }
  function useSelector<T>(selector: (state: State) => T): T {
    const store = useRequiredStore('Selector');
    return useSyncExternalStore(store.subscribe, () => selector(store.getState().state));
  }
  function useMaybeSelector<T>(selector: (state: State) => T): T | null {
    const store = useContext(Context);
    const read = () => store && selector(store.getState().state);
    return useSyncExternalStore(store?.subscribe ?? subscribeToNothing, read);
  }
  const useStoreApi = () => useRequiredStore('StoreApi');
  const useDispatch = () => useRequiredStore('Dispatch').getState().dispatch;
  const useMaybeDispatch = () => useContext(Context)?.getState().dispatch ?? null;

  return { Provider, useStoreApi, useSelector, useMaybeSelector, useDispatch, useMaybeDispatch };
}
