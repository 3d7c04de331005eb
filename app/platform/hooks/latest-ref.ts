import { type RefObject, useLayoutEffect, useRef } from 'react';

/**
 * A ref to the latest rendered value, for callbacks that must keep their identity. Updated in a layout
 * effect, so it is stale during render and in children's layout effects: read it in event handlers and
 * passive effects.
 */
export function useLatestRef<T>(value: T): Readonly<RefObject<T>> {
  const ref = useRef(value);
  useLayoutEffect(() => {
    ref.current = value;
  });
  return ref;
}
