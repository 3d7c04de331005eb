import { type RefObject, useCallback, useEffect, useMemo, useRef } from 'react';
import { isFollowing } from '#app/follow';
import { useLatestRef, usePlatformOrNull } from '#app/platform';
import {
  buildNativeAnalyticsForwarder,
  FEED_PLAYER_TYPE,
  type PlayerAPI,
  usePlayerTrackingStoreContextOrNull,
} from '#app/player';
import { useFeedServices } from '../../context/feed-context';
import type { StreamContent } from '../../model';

export interface PlayingCard {
  stream: StreamContent;
  broadcaster: NonNullable<StreamContent['broadcaster']>;
  /** The card's row in the feed. */
  index: number;
  /** The viewer started playback with a tap. */
  isTapped: boolean;
}

/** Tracks one view of a live card, from the engine's first event to "video_end". Returns player callbacks. */
export function useStreamAnalytics(card: PlayingCard, player: RefObject<PlayerAPI | null>) {
  const analytics = usePlatformOrNull()?.analytics;
  const trackingStore = usePlayerTrackingStoreContextOrNull();
  const { follows, reporter, tracking } = useFeedServices();
  const latest = useLatestRef(card);
  const playSessionId = useRef<string>(undefined);

  const onPlaySessionId = useCallback(
    (id: string) => {
      const { stream, broadcaster } = latest.current;
      playSessionId.current = id;
      trackingStore?.set({
        playSessionID: id,
        broadcastID: stream.id,
        player: FEED_PLAYER_TYPE,
        playbackMode: FEED_PLAYER_TYPE,
        channelLogin: broadcaster.login ?? '',
        channelID: broadcaster.id,
        game: stream.game?.displayName ?? undefined,
        gameID: stream.game?.id,
        isPartner: broadcaster.roles?.isPartner ?? false,
        isFollowing: follows.get(broadcaster.id) ?? isFollowing(broadcaster),
      });
    },
    [trackingStore, follows, latest],
  );

  const onAnalyticsEvent = useMemo(() => {
    if (!analytics || !trackingStore) return undefined;
    return buildNativeAnalyticsForwarder({
      // The card reports "video_end" itself: the engine's would come after the unmount, or count twice.
      track(event, properties) {
        if (event !== 'video_end') analytics.track(event, properties);
      },
      trackingStore,
      autoplayed: () => !latest.current.isTapped,
      getFeedAttribution: () => tracking.getFeedAttribution(latest.current.index),
    });
  }, [analytics, trackingStore, tracking, latest]);

  useEffect(
    () => () => {
      const id = playSessionId.current;
      if (!id) return;
      const { stream, broadcaster } = latest.current;
      reporter.reportVideoEnd({
        ...player.current?.getSessionValues(),
        playSessionId: id,
        channel: broadcaster.login ?? '',
        channelId: broadcaster.id,
        game: stream.game?.displayName ?? undefined,
        partner: broadcaster.roles?.isPartner ?? false,
      });
      // The next card may have written its own id already.
      if (trackingStore?.get().playSessionID === id) trackingStore.set({ playSessionID: undefined });
    },
    [reporter, trackingStore, player, latest],
  );

  return { onPlaySessionId, onAnalyticsEvent };
}
