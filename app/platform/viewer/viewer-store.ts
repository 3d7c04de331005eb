import { create, type StateCreator, type StoreApi, type UseBoundStore } from 'zustand';
import { onViewerLeave } from './identity';

type ViewerStore<State> = UseBoundStore<StoreApi<State>> & {
  /** Returns to the initial state, for tests and developer tools. */
  reset(): void;
};

/**
 * Creates a module-level store of what a viewer has done, chosen or may see. When that viewer logs out or is replaced,
 * it returns to its initial state. The place that somebody has reached, such as a tab, is not a viewer's data.
 */
export function createViewerStore<State>(initialize: StateCreator<State>): ViewerStore<State> {
  const store = create<State>()(initialize);
  const reset = () => store.setState(store.getInitialState(), true);
  onViewerLeave(reset);
  return Object.assign(store, { reset });
}
