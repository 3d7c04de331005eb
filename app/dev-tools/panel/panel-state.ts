import { useEffect } from 'react';
import { create } from 'zustand';
import { getDevToolsOpen } from '#app/platform';

interface PanelState {
  activeTab: number;
  /** The height at which the sheet rests; null on the default detent, which follows the window's size. */
  height: number | null;
}

// Outside the component: the open panel moves to whichever surface comes to the top.
const useStore = create<PanelState>(() => ({ activeTab: 0, height: null }));

export const setPanelState = (change: Partial<PanelState>): void => useStore.setState(change);

/** The panel's state, which starts afresh at every opening. */
export function usePanelState(): PanelState {
  useEffect(
    () => () => {
      if (!getDevToolsOpen()) setPanelState(useStore.getInitialState());
    },
    [],
  );
  return useStore();
}
