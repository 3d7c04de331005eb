import type { WheelEvent } from 'react';

/** The props with which a view reports the mouse wheel. */
export const wheelProps = (onWheel: (deltaY: number) => void): object => ({
  onWheel: ({ deltaY }: WheelEvent) => onWheel(deltaY),
});
