import type { HeaderCollapse } from './header-collapse';

/** The props with which a header follows the mouse wheel and the keyboard. A phone has neither. */
export const headerScrollProps = (_collapse: HeaderCollapse): object => ({});
