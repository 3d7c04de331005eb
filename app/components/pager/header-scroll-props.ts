import type { HeaderCollapse } from './header-collapse';

/** The props with which an element scrolls the active panel by the mouse wheel. A phone has none. */
export const followWheelProps = (_collapse: HeaderCollapse): object => ({});

/** The props with which a header expands when the keyboard enters it. On a phone, focus moves no header. */
export const expandOnFocusProps = (_collapse: HeaderCollapse): object => ({});
