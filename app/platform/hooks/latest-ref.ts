import { type RefObject, useLayoutEffect, useRef } from 'react';

/** A ref to the value of the last drawing, for callbacks that must not change with it. */
export function useLatestRef<T>(value: T): Readonly<RefObject<T>> {
  const ref = useRef(value);
  useLayoutEffect(() => {
    ref.current = value;
  });
  return ref;
}
