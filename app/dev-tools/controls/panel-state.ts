import { useCallback, useEffect } from 'react';
import { create } from 'zustand';
import { getDevToolsOpen } from '#app/platform';

// Outside the components: the panel mounts again when another surface comes to the top, and on a phone when it is lowered.
const useStore = create<Record<string, unknown>>(() => ({}));

/** A state of the open panel, such as its tab or a search. `key` names it. */
export function usePanelState<State>(key: string, initial: State): [State, (state: State) => void] {
  const state = useStore((states) => (key in states ? (states[key] as State) : initial));
  const setState = useCallback((next: State) => useStore.setState({ [key]: next }), [key]);
  return [state, setState];
}

/** Forgets the states when the panel closes, so that each opening starts afresh. */
export function useFreshPanel(): void {
  useEffect(
    () => () => {
      if (!getDevToolsOpen()) useStore.setState({}, true);
    },
    [],
  );
}
