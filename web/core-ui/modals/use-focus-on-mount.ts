import { useEffect, useRef } from 'react';

/** A ref for an element that takes the focus when it mounts, unless something inside it already has. */
export function useFocusOnMount() {
  const ref = useRef<HTMLDivElement>(null);
  useEffect(() => {
    if (!ref.current?.contains(document.activeElement)) ref.current?.focus({ preventScroll: true });
  }, []);
  return ref;
}
