import { useEffect } from 'react';
import { usePlayerTrackingStoreContextOrNull } from '#app/player';

/** Marks the theatre's analytics events as coming from the classic stage. */
export function useClassicStageTracking(): void {
  const store = usePlayerTrackingStoreContextOrNull();
  useEffect(() => store?.set({ isCorvalePlayer: false, isCorvaleUi: false }), [store]);
}
