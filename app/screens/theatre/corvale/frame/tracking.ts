import { useEffect } from 'react';
import { usePlayerTrackingStoreContextOrNull } from '#app/player';

/** Marks the theatre's analytics events as coming from this stage, while the caller is mounted. */
export function useCorvaleStageTracking(isCorvalePlayer: boolean, isCorvaleUi: boolean): void {
  const store = usePlayerTrackingStoreContextOrNull();
  useEffect(() => {
    store?.set({ isCorvalePlayer, isCorvaleUi });
    return () => store?.set({ isCorvalePlayer: false, isCorvaleUi: false });
  }, [store, isCorvalePlayer, isCorvaleUi]);
}
