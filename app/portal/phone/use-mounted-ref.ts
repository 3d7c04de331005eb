import { useEffect, useRef } from 'react';

/** Tells a request's continuation whether its component is still mounted. */
export function useMountedRef() {
  const isMounted = useRef(true);
  useEffect(() => {
    isMounted.current = true;
    return () => {
      isMounted.current = false;
    };
  }, []);
  return isMounted;
}
