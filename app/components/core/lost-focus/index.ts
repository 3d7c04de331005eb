import { type FocusEvent, useLayoutEffect, useRef } from 'react';

/**
 * Props for a group of controls, in the app's browser build or on a web page. Calls `onLost` with the group's element
 * after a render that removed or disabled the control with the focus.
 */
export function useLostFocus(onLost: (group: HTMLElement) => void) {
  // The group, while it has the focus. React reports no blur for an element that it removes.
  const focusedGroup = useRef<HTMLElement | null>(null);
  useLayoutEffect(() => {
    const group = focusedGroup.current;
    const focused = document.activeElement;
    if (!group || (focused !== document.body && !focused?.matches(':disabled'))) return;
    focusedGroup.current = null;
    onLost(group);
  });
  return {
    onFocus({ currentTarget, target }: FocusEvent<HTMLElement>) {
      // React also bubbles the focus of a sheet or dialog that is portalled out of the group.
      if (currentTarget.contains(target)) focusedGroup.current = currentTarget;
    },
    onBlur() {
      focusedGroup.current = null;
    },
  };
}
