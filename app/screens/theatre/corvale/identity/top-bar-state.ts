import { useEffect, useState } from 'react';
import { clock, useScreenReaderEnabled } from '#app/platform';

const CORVALE_LOAD_IN_MS = 6000;

interface TopBarState {
  expanded: boolean;
  actionButtonSet: 'default' | 'load-in' | null;
}

/** Expands the top bar for a while after each change of `loadInKey`. A pinned bar is expanded and has no actions. */
export function useCorvaleTopBarState(isPinned: boolean, loadInKey: string | null): TopBarState {
  const isScreenReaderOn = useScreenReaderEnabled();
  const [settledKey, setSettledKey] = useState<string | null>(null);
  useEffect(() => {
    if (isScreenReaderOn) return;
    const timer = clock().setTimeout(() => setSettledKey(loadInKey), CORVALE_LOAD_IN_MS);
    return () => clock().clearTimeout(timer);
  }, [isScreenReaderOn, loadInKey]);

  if (isPinned) return { expanded: true, actionButtonSet: null };
  if (isScreenReaderOn) return { expanded: true, actionButtonSet: 'default' };
  const isLoadIn = settledKey !== loadInKey;
  return { expanded: isLoadIn, actionButtonSet: isLoadIn ? 'load-in' : 'default' };
}
