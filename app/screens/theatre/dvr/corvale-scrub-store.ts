import { create } from 'zustand';

interface CorvaleDvrScrubState {
  isScrubbing: boolean;
  setScrubbing(isScrubbing: boolean): void;
}

/** Whether a finger is on one of the Corvale stage's scrubbers. */
export const useCorvaleDvrScrubStore = create<CorvaleDvrScrubState>((set, get) => ({
  isScrubbing: false,
  setScrubbing(isScrubbing) {
    if (isScrubbing !== get().isScrubbing) set({ isScrubbing });
  },
}));

export const useCorvaleDvrScrubbing = (): boolean => useCorvaleDvrScrubStore((state) => state.isScrubbing);

export const setCorvaleDvrScrubbing = (isScrubbing: boolean): void =>
  useCorvaleDvrScrubStore.getState().setScrubbing(isScrubbing);
