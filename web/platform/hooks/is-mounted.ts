import { useCallback, useEffect, useRef } from 'react';

/** A stable function that tells whether the component is mounted. It is still false in its children's mount effects. */
export function useIsMounted(): () => boolean {
  const isMounted = useRef(false);
  useEffect(() => {
    isMounted.current = true;
    return () => {
      isMounted.current = false;
    };
  }, []);
  return useCallback(() => isMounted.current, []);
}
