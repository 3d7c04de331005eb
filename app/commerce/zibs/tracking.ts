import { useCallback } from 'react';
import type { AnalyticsClient } from '#app/platform';
import { buildStageDimensionProps, usePlayerTrackingStoreContextOrNull } from '#app/player';

export interface ZibsTrackingSurface {
  isCorvalePlayer: boolean;
  isCorvaleUi: boolean;
}

/** Returns a getter of the stage in use, to call when an event is tracked. */
export function useZibsTrackingSurface(): () => ZibsTrackingSurface {
  const store = usePlayerTrackingStoreContextOrNull();
  return useCallback(() => {
    const stage = buildStageDimensionProps(store?.get());
    return { isCorvalePlayer: stage.is_corvale_player, isCorvaleUi: stage.is_corvale_ui };
  }, [store]);
}

export function trackZibsCardCheerError(
  track: AnalyticsClient['track'],
  input: { zibsCardError: string; trackingId: string; surface: ZibsTrackingSurface },
): void {
  track('zibs_card_cheer_error', {
    error: input.zibsCardError,
    tracking_id: input.trackingId,
    is_corvale_player: input.surface.isCorvalePlayer,
    is_corvale_ui: input.surface.isCorvaleUi,
  });
}
