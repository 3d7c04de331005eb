import type { ReactElement } from 'react';

/** Distances are in points from where the drag began, positive downwards. Called on the script thread. */
export interface VerticalDragHandlers {
  onBegin(): void;
  /** Returns whether the drag is taken. A browser then keeps it from scrolling. */
  onUpdate(translation: number): boolean;
  /** Not called for a cancelled drag. The velocity is in points a second. */
  onEnd(translation: number, velocity: number): void;
  /** Follows every `onBegin`. */
  onFinalize(): void;
}

export interface VerticalDragAreaProps {
  /** Keep the object stable. */
  handlers: VerticalDragHandlers;
  children: ReactElement;
}
