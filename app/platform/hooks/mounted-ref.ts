import { useLayoutEffect, useRef } from 'react';

/** A ref that says whether the component is still mounted, to check after an asynchronous request. */
export function useMountedRef() {
  const isMounted = useRef(true);
  useLayoutEffect(() => {
    isMounted.current = true;
    return () => {
      isMounted.current = false;
    };
  }, []);
  return isMounted;
}
