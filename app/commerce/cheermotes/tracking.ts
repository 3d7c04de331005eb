import { useCallback } from 'react';
import type { AnalyticsClient } from '#app/platform';
import { buildStageDimensionProps, usePlayerTrackingStoreContextOrNull } from '#app/player';

export const QUICK_CHEER_TAP_AMOUNTS_MAX_CHARS = 1024;

/** The amounts as a JSON array, cut from the end until it fits. */
export function encodeQuickCheerTapAmounts(
  amounts: readonly number[],
  maxChars = QUICK_CHEER_TAP_AMOUNTS_MAX_CHARS,
): string {
  const kept = [...amounts];
  while (kept.length > 0 && JSON.stringify(kept).length > maxChars) kept.pop();
  return JSON.stringify(kept);
}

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
