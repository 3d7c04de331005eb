/*
 * Sends the analytics events for follow attempts, follows and unfollows. One hook returns a
 * function that is given the channel's facts on each call; the other binds it to one set of facts,
 * read through a ref when the event is sent, so that changed facts don't give the callback a new
 * identity. The player's state is also read at that moment and not at render.
 */
import { useCallback } from 'react';
import { type AnalyticsProperties, useLatestRef, useTrack } from '#app/platform';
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

type FollowEvent = 'follow_attempt' | 'follow' | 'unfollow';

/** Returns a function that tracks a follow attempt or its outcome, for any channel. */
export function useFollowTracker() {
  const track = useTrack();
  // Without a store `playback` is undefined, and `cta_visible` is then sent as false.
  const store = usePlayerTrackingStoreContextOrNull();
  return useCallback(
    (event: FollowEvent, facts: FollowEventFacts, isPartner = false) => {
      const { channelId, channelLogin, isLive, source, extra } = facts;
      const playback = store?.get();
      const { play_session_id } = buildPlayerTrackingProps(playback);
      // The order matters: `extra` can replace `channel_id` and `channel`, but not `src` or the
      // fields after it.
      track(event, {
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
    [track, store],
  );
}

/** `useFollowTracker` for one channel, with its latest rendered properties. */
export function useTrackFollow(facts: FollowEventFacts) {
  const track = useFollowTracker();
  const latest = useLatestRef(facts);
  return useCallback(
    (event: FollowEvent, isPartner?: boolean) => track(event, latest.current, isPartner),
    [track, latest],
  );
}
