import { useCallback } from 'react';
import { type AnalyticsProperties, useLatestRef, usePlatformOrNull } from '#app/platform';
import { buildPlayerTrackingProps, usePlayerTrackingStoreContextOrNull } from '#app/player';
import { THEATRE_SCREEN_NAME } from '#app/telemetry';

export interface FollowEventFacts {
  channelId: string | null | undefined;
  channelLogin?: string | null;
  isLive: boolean;
  source: string;
  /** Additional properties from the surface. */
  extra?: AnalyticsProperties;
}

/** Tracks a follow attempt or its outcome, with the latest properties. */
export function useTrackFollow(facts: FollowEventFacts) {
  const analytics = usePlatformOrNull()?.analytics;
  const store = usePlayerTrackingStoreContextOrNull();
  const latest = useLatestRef(facts);
  return useCallback(
    (event: 'follow_attempt' | 'follow' | 'unfollow', isPartner = false) => {
      const { channelId, channelLogin, isLive, source, extra } = latest.current;
      const playback = store?.get();
      const { play_session_id } = buildPlayerTrackingProps(playback);
      analytics?.track(event, {
        channel_id: channelId ?? '',
        channel: channelLogin ?? '',
        ...extra,
        src: source,
        content_type: 'live',
        channel_state: isLive ? 'live' : 'offline',
        cta_visible: playback?.followCTAVisible ?? false,
        ...(play_session_id ? { play_session_id } : null),
        ...(event === 'follow_attempt'
          ? { partner: isPartner }
          : { screen_name: THEATRE_SCREEN_NAME, follow_flow: 'home' }),
      });
    },
    [analytics, store, latest],
  );
}
