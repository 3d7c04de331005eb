import { useCallback, useRef, useSyncExternalStore } from 'react';
import type { Subscription } from '../listeners';

/** Anything that tells when its state may have changed. */
export interface Controller {
  subscribe(listener: () => void): Subscription;
}

/**
 * Reads a controller and draws again when what was read differs. While `isEqual` says that two values are the
 * same, the one returned before is returned again. A `read` that stays the same function saves an effect a drawing.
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
