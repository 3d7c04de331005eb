import { useCallback, useRef, useSyncExternalStore } from 'react';
import type { Subscription } from '../listeners';

/** Anything that notifies subscribers when its state may have changed. */
export interface Controller {
  subscribe(listener: () => void): Subscription;
}

/**
 * Reads a controller's state and re-renders when it changes. Values that `isEqual` accepts keep their
 * identity. A stable `read` saves an effect per render.
 */
export function useControllerState<T>(
  controller: Controller,
  read: () => T,
  isEqual: (previous: T, next: T) => boolean = Object.is,
): T {
  const last = useRef<{ value: T } | null>(null);
  const subscribe = useCallback(
    (onChange: () => void) => {
      const subscription = controller.subscribe(onChange);
      return () => subscription.remove();
    },
    [controller],
  );
  const getSnapshot = useCallback(() => {
    const value = read();
    if (!last.current || !isEqual(last.current.value, value)) last.current = { value };
    return last.current.value;
  }, [read, isEqual]);
  return useSyncExternalStore(subscribe, getSnapshot, getSnapshot);
}
