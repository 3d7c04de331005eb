import { useCallback, useEffect, useMemo } from 'react';
import { type AnalyticsClient, useLatestRef } from '#app/platform';
import { buildPlayerTrackingProps, usePlayerTrackingStoreContextOrNull } from '#app/player';
import {
  trackContentClassificationClick,
  trackContentClassificationDisplay,
} from '#app/screens/shared/content-labels';
import { type Track, trackTheatreUiInteraction } from '#app/telemetry';
import type { TrackUi } from '../contracts';
import type { GateDisplayType } from './source';

type TrackAvailability = AnalyticsClient['trackAvailability'];

export function trackContentClassificationAvailability(
  trackAvailability: TrackAvailability,
  isAvailable = true,
  reason?: string,
): void {
  trackAvailability({
    name: 'VideoPlayer_ContentClassificationOverlays',
    category: 'community',
    is_available: isAvailable,
    ...(reason !== undefined && { reason }),
  });
}

/** Returns a getter for the playback state at the time of an event. */
function useGetPlayback() {
  const store = usePlayerTrackingStoreContextOrNull();
  return useCallback(() => {
    const { play_session_id, broadcast_id } = buildPlayerTrackingProps(store?.get());
    return { playSessionId: play_session_id, broadcastId: broadcast_id };
  }, [store]);
}

interface CclDisplay {
  gateResolved: boolean;
  gateVisible: boolean;
  displayType: GateDisplayType | null;
  channelId: string | null | undefined;
  isLive: boolean;
  labelIds: readonly string[] | null;
  category: string | null;
  track: Track;
  trackAvailability: TrackAvailability;
}

export function useCclDisplayTracking(display: CclDisplay): void {
  const { gateResolved, gateVisible, displayType, channelId } = display;
  const latest = useLatestRef(display);
  const getPlayback = useGetPlayback();

  // biome-ignore lint/correctness/useExhaustiveDependencies: tracked once for each channel
  useEffect(() => {
    if (gateResolved) trackContentClassificationAvailability(latest.current.trackAvailability);
  }, [gateResolved, channelId, latest]);

  // biome-ignore lint/correctness/useExhaustiveDependencies: tracked once for each channel and display type
  useEffect(() => {
    if (!gateVisible) return;
    const { channelId: channelID, ...event } = latest.current;
    trackContentClassificationDisplay(event.track, { ...event, ...getPlayback(), channelID });
  }, [gateVisible, channelId, displayType, latest]);
}

/** Notifies each time the flag turns true. */
export function useGuardianLimitedNotification(isGuardianLimited: boolean, track: Track): void {
  const latest = useLatestRef(track);
  useEffect(() => {
    if (!isGuardianLimited) return;
    latest.current('app_usage_restriction_notification', {
      location: 'content_classification_guardian_limited_gate',
      restriction_type: 'ccl_content',
      reason: 'feature_disabled',
    });
  }, [isGuardianLimited, latest]);
}

export interface TheatreUiTrackingInput {
  analytics: AnalyticsClient;
  channelId: string | null | undefined;
  isLive: boolean;
  contentGateLabelIds: readonly string[] | null;
  category: string | null;
  /** Whether the data that decides about gates has loaded. */
  gateResolved: boolean;
  gateVisible: boolean;
  gateDisplayType: GateDisplayType | null;
  isGuardianLimited: boolean;
}

export type TrackCclClick = (action: string, displayType?: GateDisplayType | null) => void;

/** Tracks the theatre's UI events. The returned functions are stable. */
export function useTheatreUiTracking(input: TheatreUiTrackingInput) {
  const { analytics, channelId, isLive, contentGateLabelIds, category } = input;
  const { track, trackAvailability } = analytics;
  const latest = useLatestRef(input);
  const getPlayback = useGetPlayback();

  useCclDisplayTracking({
    gateResolved: input.gateResolved,
    gateVisible: input.gateVisible,
    displayType: input.gateDisplayType,
    channelId,
    isLive,
    labelIds: contentGateLabelIds,
    category,
    track,
    trackAvailability,
  });
  useGuardianLimitedNotification(input.isGuardianLimited, track);

  return useMemo(() => {
    const trackUi: TrackUi = (interaction) =>
      trackTheatreUiInteraction(latest.current.analytics.track, interaction);
    const trackCclClick: TrackCclClick = (action, displayType) => {
      const now = latest.current;
      trackContentClassificationClick(now.analytics.track, {
        ...getPlayback(),
        action,
        displayType,
        channelID: now.channelId,
        isLive: now.isLive,
        labelIds: now.contentGateLabelIds,
        category: now.category,
      });
    };
    const handleEnterPip = () =>
      trackUi({ interaction: 'tap', subScreen: 'video_player', itemName: 'os_pip' });
    return { trackUi, handleEnterPip, trackCclClick };
  }, [latest, getPlayback]);
}
