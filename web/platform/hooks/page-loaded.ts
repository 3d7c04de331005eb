import { useSyncExternalStore } from 'react';

function subscribe(onChange: () => void): () => void {
  addEventListener('load', onChange);
  return () => removeEventListener('load', onChange);
}

/** True once the document and its resources have loaded. For requests that must not compete with them. */
export const useIsPageLoaded = (): boolean =>
  useSyncExternalStore(subscribe, () => document.readyState === 'complete');
