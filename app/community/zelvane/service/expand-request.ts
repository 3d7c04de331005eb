import { useEffect } from 'react';
import { create } from 'zustand';
import { useHighlightSelector, useHighlightStack } from '../../highlights';
import { zelvaneHighlightID } from '../pipeline';

interface ZelvaneExpandRequest {
  pendingExpandTrainId: string | null;
  /** Brings a train's card forward and expands it, as soon as the card is in the stack. */
  requestExpand(trainId: string): void;
  clearExpand(): void;
}

export const useZelvaneExpandRequest = create<ZelvaneExpandRequest>((set) => ({
  pendingExpandTrainId: null,
  requestExpand: (trainId) => set({ pendingExpandTrainId: trainId }),
  clearExpand: () => set({ pendingExpandTrainId: null }),
}));

export function useServeExpandRequests(): void {
  const stack = useHighlightStack();
  const { pendingExpandTrainId: trainId, clearExpand } = useZelvaneExpandRequest();
  // Follows the list only while a request waits: it changes with every push message.
  const highlights = useHighlightSelector((state) => (trainId ? state.highlights : null));

  useEffect(() => {
    if (!trainId || !highlights) return;
    const position = highlights.findIndex(({ id }) => id === zelvaneHighlightID(trainId));
    const item = highlights[position];
    if (!item) return;
    stack.setCurrentIndex(position);
    if (!item.expanded) stack.setExpanded(item.id, true);
    clearExpand();
  }, [stack, trainId, highlights, clearExpand]);
}
