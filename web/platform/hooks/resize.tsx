/*
 * Reports element sizes through ResizeObserver. The element is held as state, so attaching it
 * causes a render whose layout effect starts the observer. The detector component builds on this
 * by handing over the parent of a hidden marker.
 */
import { useCallback, useLayoutEffect, useState } from 'react';
import { useLatestRef } from '#app/platform';

export interface ResizeOptions {
  /** The debounce time. It applies from the second notification on: the first size is delivered at once. */
  debounceMs?: number;
  disabled?: boolean;
}

type ResizeCallback = (entry: ResizeObserverEntry) => void;

export function useElementResizeObserver(
  element: Element | null | undefined,
  callback: ResizeCallback,
  { debounceMs, disabled = false }: ResizeOptions = {},
): void {
  // Read at delivery, so a new callback on each render doesn't recreate the observer.
  const latestCallback = useLatestRef(callback);
  useLayoutEffect(() => {
    if (disabled || !element || typeof ResizeObserver === 'undefined') return;
    // Belongs to this run of the effect: a new element or debounce time again gets its first size
    // at once.
    let isFirst = true;
    let timer: number | undefined;
    const observer = new ResizeObserver(([entry]) => {
      if (!entry) return;
      const deliver = () => latestCallback.current(entry);
      // Each notification cancels the waiting one, so only the last of a burst is delivered.
      clearTimeout(timer);
      if (isFirst || debounceMs === undefined) deliver();
      else timer = window.setTimeout(deliver, debounceMs);
      isFirst = false;
    });
    observer.observe(element);
    return () => {
      // Keeps a waiting delivery from firing after unmount or for a former element.
      clearTimeout(timer);
      observer.disconnect();
    };
  }, [element, debounceMs, disabled, latestCallback]);
}

/** Returns the ref callback for the element to observe. */
export function useResizeObserver(
  callback: ResizeCallback,
  options?: ResizeOptions,
): (element: Element | null) => void {
  const [element, setElement] = useState<Element | null>(null);
  useElementResizeObserver(element, callback, options);
  return setElement;
}

interface ResizeDetectorProps {
  onResize(width: number, height: number, top: number, left: number): void;
  debounceMs?: number;
}

/** Reports the size and offset of its parent element. */
export function ResizeDetector({ onResize, debounceMs }: ResizeDetectorProps) {
  const observe = useResizeObserver(
    ({ target }) => {
      const { offsetWidth, offsetHeight, offsetTop, offsetLeft } = target as HTMLElement;
      onResize(offsetWidth, offsetHeight, offsetTop, offsetLeft);
    },
    { debounceMs },
  );
  // Stays the same function between renders; otherwise React would call it with null and then the
  // marker each time, setting the state anew.
  const ref = useCallback((marker: Element | null) => observe(marker?.parentElement ?? null), [observe]);
  return <div ref={ref} style={{ display: 'none' }} />;
}
