import { create } from 'zustand';

const useExpandedId = create<{ id: string | null }>(() => ({ id: null }));

/** Marks a Zelvane card as the expanded one. Collapsing any other card changes nothing. */
export function setCorvaleZelvaneExpanded(id: string, isExpanded: boolean): void {
  if (isExpanded !== isCorvaleZelvaneExpanded(id)) useExpandedId.setState({ id: isExpanded ? id : null });
}

/** Whether an expanded Zelvane card is on screen, in place of the transcript and the events strip. */
export const useAnyCorvaleZelvaneExpanded = (): boolean => useExpandedId(({ id }) => id !== null);

export const useCorvaleZelvaneExpanded = (id: string): boolean => useExpandedId((state) => state.id === id);

export const isCorvaleZelvaneExpanded = (id: string): boolean => useExpandedId.getState().id === id;

export const isAnyCorvaleZelvaneExpanded = (): boolean => useExpandedId.getState().id !== null;

/** Calls the listener whenever another card, or none, becomes the expanded one. Returns the unsubscribe function. */
export const subscribeCorvaleZelvaneExpanded = (listener: () => void): (() => void) =>
  useExpandedId.subscribe(listener);
