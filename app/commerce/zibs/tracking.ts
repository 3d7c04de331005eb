import { useCallback } from 'react';
import type { AnalyticsClient, ViewerId } from '#app/platform';
import { buildStageDimensionProps, usePlayerTrackingStoreContextOrNull } from '#app/player';
import type { MobileCommerceChatMode } from '#app/telemetry';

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

/** The stage in use, as event properties. */
export const zibsAvailabilityProps = (surface: ZibsTrackingSurface) => ({
  is_corvale_player: surface.isCorvalePlayer,
  is_corvale_ui: surface.isCorvaleUi,
});

export function trackZibsCardCheerError(
  track: AnalyticsClient['track'],
  input: { zibsCardError: string; trackingId: string; surface: ZibsTrackingSurface },
): void {
  track('zibs_card_cheer_error', {
    error: input.zibsCardError,
    tracking_id: input.trackingId,
    ...zibsAvailabilityProps(input.surface),
  });
}

interface ZibsStoreOpen {
  surface: ZibsTrackingSurface;
  currentUserID: ViewerId;
  channelID: string | undefined;
  trackingId: string;
  sessionId: string;
  chatMode: MobileCommerceChatMode;
}

export function trackZibsStoreOpen(track: AnalyticsClient['track'], input: ZibsStoreOpen): void {
  track('zibs_store_open', {
    user_id: input.currentUserID,
    channel_id: input.channelID,
    tracking_id: input.trackingId,
    commerce_session_id: input.sessionId,
    chat_mode: input.chatMode,
    ...zibsAvailabilityProps(input.surface),
  });
}
