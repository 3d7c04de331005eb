import { createStore, useStore } from 'zustand';

export interface DvrSeekPreviewState {
  /** Whether a scrub is in progress. */
  visible: boolean;
  /** Where the scrub's target lies on the line, 0 to 1. */
  fraction: number;
  /** Whether the target is the live edge. */
  snapped: boolean;
  label: string;
  /** Where playback lies on the line while nobody scrubs. */
  playhead: number | null;
}

const store = createStore<DvrSeekPreviewState>(() => ({
  visible: false,
  fraction: 0,
  snapped: false,
  label: '',
  playhead: null,
}));

/** The rewind bar's scrub, kept outside React so that a drag re-renders only the thumb and the preview. */
export const dvrSeekPreview = {
  set: (change: Partial<DvrSeekPreviewState>): void => store.setState({ ...change }),
  setPlayhead(playhead: number | null): void {
    if (playhead !== store.getState().playhead) store.setState({ playhead });
  },
  clear(): void {
    if (store.getState().visible) store.setState({ visible: false, snapped: false });
  },
  subscribe: store.subscribe,
  getSnapshot: store.getState,
};

export const useDvrSeekPreview = (): DvrSeekPreviewState => useStore(store);

export const useDvrScrubbing = (): boolean => useStore(store, (state) => state.visible);
