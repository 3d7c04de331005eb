import { createContext, type ReactNode, useContext, useLayoutEffect } from 'react';

/** Shows a card's foot where its host has room for it. */
export const HighlightFootSlotContext = createContext<((foot: ReactNode) => void) | null>(null);

/**
 * An expanded card's main buttons. A host such as the stack keeps them at the card's lower edge, while the rest
 * scrolls; without one they render in place.
 */
export function HighlightFoot({ children }: { children: ReactNode }) {
  const publish = useContext(HighlightFootSlotContext);
  useLayoutEffect(() => publish?.(children), [publish, children]);
  useLayoutEffect(() => () => publish?.(null), [publish]);
  return publish ? null : children;
}
