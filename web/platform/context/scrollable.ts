import { noop } from '#app/platform';
import { createNamedContext } from './named-context';

export enum ScrollableEventType {
  Resize,
  Scroll,
  Wheel,
}

export interface ScrollableEvent {
  type: ScrollableEventType;
  wheelEvent?: WheelEvent;
  /** The area's scroll top when the check runs. */
  offset: number;
}

/** Something that a scrollable area notifies when it may have come into view. */
export interface VisibilityReceiver {
  /** `event` is absent for the first check and for requested ones. A returned promise is watched for failure. */
  checkVisible(areaRect: DOMRect, event?: ScrollableEvent): unknown;
}

export interface ScrollableContextValue {
  /** Returns the function that unregisters. */
  registerReceiver(receiver: VisibilityReceiver): () => void;
  requestVisibilityCheck(receiver: VisibilityReceiver): void;
  getScrollContent(): HTMLElement | null;
  scrollToTop(): void;
  yScrollTo(y: number): void;
}

/** The nearest scrollable area. Outside any, receivers are never called. */
export const { Context: ScrollableContext, withContext: withScrollableContext } =
  createNamedContext<ScrollableContextValue>('ScrollableProvider', {
    registerReceiver: () => noop,
    requestVisibilityCheck: noop,
    getScrollContent: () => null,
    scrollToTop: noop,
    yScrollTo: noop,
  });
