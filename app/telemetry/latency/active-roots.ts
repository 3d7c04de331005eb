import { useStore } from 'zustand';
import { createStore } from 'zustand/vanilla';
import type { RootLatencyTracker } from './root-tracker';

const store = createStore<{ roots: readonly RootLatencyTracker[] }>(() => ({ roots: [] }));

/** Lists the page for the developer tools. Returns an unregister function. */
export function registerActiveLatencyRoot(root: RootLatencyTracker): () => void {
  store.setState((state) => (state.roots.includes(root) ? state : { roots: [...state.roots, root] }));
  return () => {
    const { roots } = store.getState();
    if (roots.includes(root)) store.setState({ roots: roots.filter((other) => other !== root) });
  };
}

/** The pages being measured. Returns the same array until a page is added or removed. */
export const getActiveLatencyRoots = (): readonly RootLatencyTracker[] => store.getState().roots;
export const subscribeActiveLatencyRoots = store.subscribe;
export const useActiveLatencyRoots = (): readonly RootLatencyTracker[] =>
  useStore(store, ({ roots }) => roots);
export const __resetActiveLatencyRootsForTest = (): void => store.setState({ roots: [] });
