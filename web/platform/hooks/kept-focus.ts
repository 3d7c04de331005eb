import { type FocusEvent, useLayoutEffect, useRef } from 'react';

/**
 * Props for a group of controls, which takes the focus if the control that has it disappears or is disabled. Tab then
 * goes on to the group's next control.
 */
export function useKeptFocus() {
  // The group, while it has the focus. React reports no blur for an element that it removes.
  const group = useRef<HTMLElement | null>(null);
  useLayoutEffect(() => {
    const focused = document.activeElement;
    if (focused === document.body || focused?.matches(':disabled'))
      group.current?.focus({ preventScroll: true });
  });
  return {
    tabIndex: -1,
    onFocus({ currentTarget, target }: FocusEvent<HTMLElement>) {
      // React also bubbles the focus of a dialog that is portalled out of the group.
      if (currentTarget.contains(target)) group.current = currentTarget;
    },
    onBlur() {
      group.current = null;
    },
  };
}
