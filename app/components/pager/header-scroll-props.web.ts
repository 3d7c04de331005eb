import type { FocusEvent, WheelEvent } from 'react';
import type { HeaderCollapse } from './header-collapse';

/** The props with which an element scrolls the active panel by the mouse wheel. */
export const followWheelProps = (collapse: HeaderCollapse): object => ({
  onWheel: ({ deltaY }: WheelEvent) => collapse.scrollActive(collapse.activeOffset() + deltaY),
});

/** The props with which a header expands when the keyboard enters it. */
export const expandOnFocusProps = (collapse: HeaderCollapse): object => ({
  onFocus({ target }: FocusEvent) {
    if (target.matches(':focus-visible')) collapse.expand();
  },
});
