import type { FocusEvent, WheelEvent } from 'react';
import type { HeaderCollapse } from './header-collapse';

/** The props with which a header follows the mouse wheel, and expands when the keyboard enters it. */
export const headerScrollProps = (collapse: HeaderCollapse): object => ({
  onWheel: ({ deltaY }: WheelEvent) => collapse.scrollActive(collapse.activeOffset() + deltaY),
  onFocus({ target }: FocusEvent) {
    if (target.matches(':focus-visible')) collapse.expand();
  },
});
