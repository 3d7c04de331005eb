import { create } from 'zustand';

const useExpandedId = create<{ id: string | null }>(() => ({ id: null }));

/** Marks a Zelvane card as the expanded one. Collapsing any other card changes nothing. */
export function setCorvaleZelvaneExpanded(id: string, isExpanded: boolean): void {
  const isMarked = useExpandedId.getState().id === id;
  if (isExpanded !== isMarked) useExpandedId.setState({ id: isExpanded ? id : null });
}

/** Whether an expanded Zelvane card is on screen, in place of the transcript and the events strip. */
export const useAnyCorvaleZelvaneExpanded = (): boolean => useExpandedId(({ id }) => id !== null);
