import { useState } from 'react';

/**
 * Keeps content mounted from the moment `show` turns true until its leaving transition has ended. Give the returned
 * `onExitComplete` to that transition.
 */
export function useMountUntilExit(show: boolean, onExitComplete?: () => void) {
  const [mounted, setMounted] = useState(show);
  if (show && !mounted) setMounted(true);
  return {
    mounted,
    onExitComplete() {
      setMounted(false);
      onExitComplete?.();
    },
  };
}
