import { useEffect } from 'react';
import { usePlayerTrackingStoreContextOrNull } from '#app/player';

/** What the theatre reports says that the classic stage has it. */
export function useClassicStageTracking(): void {
  const store = usePlayerTrackingStoreContextOrNull();
  useEffect(() => store?.set({ isCorvalePlayer: false, isCorvaleUi: false }), [store]);
}
