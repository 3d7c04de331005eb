/** The props with which a view reports the mouse wheel. A phone has none. */
export const wheelProps = (_onWheel: (deltaY: number) => void): object => ({});
