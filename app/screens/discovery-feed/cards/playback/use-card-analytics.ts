import { useCallback, useLayoutEffect, useMemo, useRef } from 'react';
import { isFollowing } from '#app/follow';
import {
  type AnalyticsPage,
  type AnalyticsProperties,
  lifecycle,
  useLatestRef,
  usePlatformOrNull,
} from '#app/platform';
import {
  buildClipVideoEndProperties,
  buildNativeAnalyticsForwarder,
  FEED_PLAYER_TYPE,
  type PlayerAPI,
  usePlayerTrackingStoreContextOrNull,
  VIDEO_END_EVENT,
} from '#app/player';
import { setCrashUiState } from '#app/telemetry';
import { useFeedServices, useLocationAtMount } from '../../context';
import { useAutoplayedGetter } from '../../focus';
import type { FeedEntryReferral } from '../../model';
import type { CardMedia } from './media';

/** How a clip was watched, by the end of its view. */
export interface ClipEnd {
  teardownReason: string;
  secondsWatched: number;
  /** How often the clip had ended before. */
  loopIndex: number;
  playerPosition: number;
}

/** One view of a card's video. It lasts from the player's mount to its unmount. */
export interface CardView {
  media: CardMedia;
  /** The card's row in the feed. */
  index: number;
  /** Whether the viewer started playback with a tap. */
  isTapped: boolean;
  /** Whether the player only prepares its first frame: the view hasn't begun. */
  isWarm?: boolean;
  /** The link that led to this video. */
  referral?: FeedEntryReferral;
  /** Properties that replace some of the row's attribution, for a cell that is tracked by itself. */
  attribution?: AnalyticsProperties;
  getClipEnd?(): ClipEnd;
}

/** Tracks a view, from the engine's first event to "video_end". Returns the player's callbacks for that. */
export function useCardAnalytics(view: CardView, muted = false) {
  const analytics = usePlatformOrNull()?.analytics;
  const trackingStore = usePlayerTrackingStoreContextOrNull();
  const { follows, reporter, tracking } = useFeedServices();
  // By the view's end the feed may show another tab.
  const location = useLocationAtMount();
  const latest = useLatestRef({ ...view, muted, location });
  const autoplayed = useAutoplayedGetter(view.isTapped);
  const player = useRef<PlayerAPI | null>(null);
  const playSessionId = useRef<string>(undefined);
  const page = useRef<AnalyticsPage>(undefined);

  const { isWarm } = view;
  useLayoutEffect(() => {
    if (isWarm) return;
    page.current = analytics?.getPage();
    const { channel, game, broadcastId } = latest.current.media;
    trackingStore?.set({
      playSessionID: playSessionId.current,
      broadcastID: broadcastId,
      player: FEED_PLAYER_TYPE,
      playbackMode: FEED_PLAYER_TYPE,
      channelLogin: channel?.login ?? '',
      channelID: channel?.id,
      game: game?.displayName ?? undefined,
      gameID: game?.id,
      isPartner: channel?.roles?.isPartner ?? false,
      isFollowing: channel ? (follows.get(channel.id) ?? isFollowing(channel)) : false,
    });
    if (channel?.login) setCrashUiState({ feedChannel: channel.login });
  }, [isWarm, analytics, trackingStore, follows, latest]);

  const onInit = useCallback((api: PlayerAPI) => {
    player.current = api;
  }, []);
  const onPlaySessionId = useCallback(
    (id: string) => {
      playSessionId.current = id;
      if (!latest.current.isWarm) trackingStore?.set({ playSessionID: id });
    },
    [trackingStore, latest],
  );

  const { medium = 'discover', content } = view.referral ?? {};
  // Only a clip's description changes during a view, with its orientation.
  const clip = view.media.content.contentKind === 'clip' ? view.media.content : undefined;
  const onAnalyticsEvent = useMemo(() => {
    if (!analytics || !trackingStore) return undefined;
    return buildNativeAnalyticsForwarder({
      ...(clip ?? latest.current.media.content),
      // The card reports "video_end" itself: the engine's would come after the unmount, or count twice.
      track(event, properties) {
        if (event !== VIDEO_END_EVENT) analytics.track(event, properties);
      },
      trackingStore,
      medium,
      content,
      screenName: location,
      getChatVisibility: () => 'not_loaded',
      autoplayed,
      getFeedAttribution: () => ({
        ...tracking.getFeedAttribution(latest.current.index),
        ...latest.current.attribution,
      }),
    });
  }, [analytics, trackingStore, tracking, clip, medium, content, location, autoplayed, latest]);

  // A layout effect's clean-up runs before the session changes, so a view that a login or a logout ends keeps its viewer.
  useLayoutEffect(
    () => () => {
      const id = playSessionId.current;
      if (!id || latest.current.isWarm) return;
      const { media, muted, location, attribution, getClipEnd } = latest.current;
      const { channel, game, clipDuration, content } = media;
      const values = {
        ...player.current?.getSessionValues(),
        playSessionId: id,
        channel: channel?.login ?? '',
        channelId: channel?.id,
        game: game?.displayName ?? undefined,
        partner: channel?.roles?.isPartner ?? false,
        ...content,
      };
      if (content.contentKind === 'clip') {
        const hidden = lifecycle().getState() === 'background';
        const clipValues = { ...values, clipDuration, muted, hidden, location, ...getClipEnd?.() };
        analytics?.track(VIDEO_END_EVENT, {
          ...buildClipVideoEndProperties(clipValues),
          ...attribution,
          ...page.current,
        });
      } else reporter.reportVideoEnd(values, page.current);
      // The next card may have written its own id already.
      if (trackingStore?.get().playSessionID === id) trackingStore.set({ playSessionID: undefined });
    },
    [analytics, reporter, trackingStore, latest],
  );

  return { onInit, onPlaySessionId, onAnalyticsEvent };
}
