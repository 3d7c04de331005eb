/*
 * Plays one recap card's clip as a muted preview and reports how it went through `onEnded` or
 * `onFailed`. `RecapPreview` asks the content gate first and mounts the video only if it may play.
 * A refusal goes out through the same `onFailed` as a playback error, so the caller handles both
 * alike. The analytics hook supplies the player's event handlers.
 */
import { useEffect, useLayoutEffect, useMemo, useState } from 'react';
import { useLatestRef, useTrack } from '#app/platform';
import {
  buildNativeAnalyticsForwarder,
  CardVideo,
  createVideoPlayerTrackingStore,
  FEED_PLAYER_TYPE,
} from '#app/player';
import { useMayPlayUnasked } from '#app/screens/shared/content-gates';
import { useFeedServices, useLocationAtMount } from '../../context';
import type { RecapCard } from '../../model';

const PREVIEW = { muted: true, autoplay: true, resizeMode: 'cover' } as const;

/** A preview's player events. It has a tracking store of its own, apart from that of the feed's active card. */
function useRecapPreviewAnalytics(
  { storyId, creatorId, creatorLogin, clipSlug }: RecapCard,
  rowIndex: number,
) {
  const track = useTrack();
  const { tracking } = useFeedServices();
  const screenName = useLocationAtMount();
  const [trackingStore] = useState(createVideoPlayerTrackingStore);
  useLayoutEffect(() => {
    // The store is filled in a layout effect, ahead of the passive effects of the same commit, and
    // filled again when the card's story or creator changes.
    trackingStore.set({
      broadcastID: storyId,
      player: FEED_PLAYER_TYPE,
      channelLogin: creatorLogin,
      channelID: creatorId,
    });
  }, [trackingStore, storyId, creatorId, creatorLogin]);
  return useMemo(
    () => ({
      onPlaySessionId: (playSessionID: string) => trackingStore.set({ playSessionID }),
      onAnalyticsEvent: buildNativeAnalyticsForwarder({
        track,
        trackingStore,
        contentKind: 'clip',
        clipSlug,
        // No press starts a preview, so its plays are reported as autoplayed.
        autoplayed: () => true,
        medium: 'discover',
        screenName,
        // Read when the forwarder calls it, not when the handlers are built.
        getFeedAttribution: () => tracking.getFeedAttribution(rowIndex),
      }),
    }),
    [track, trackingStore, clipSlug, tracking, screenName, rowIndex],
  );
}

export interface RecapPreviewProps {
  card: RecapCard;
  url: string;
  rowIndex: number;
  onEnded(): void;
  /** Called when the video can't be played, or not to this viewer. */
  onFailed(): void;
}

/**
 * An error that the player will retry keeps the turn; only one without a retry reaches `onFailed`.
 */
function RecapVideo({ card, url, rowIndex, onEnded, onFailed }: RecapPreviewProps) {
  const content = useMemo(() => ({ type: 'url', url }) as const, [url]);
  return (
    <CardVideo
      {...useRecapPreviewAnalytics(card, rowIndex)}
      content={content}
      behaviors={PREVIEW}
      onPlaybackStateChanged={(state) => state === 'ended' && onEnded()}
      onPlaybackError={({ willRetry }) => willRetry || onFailed()}
      testID="recap-preview"
    />
  );
}

/** Leaves the card's picture still where the viewer would be asked something first. */
export function RecapPreview(props: RecapPreviewProps) {
  const mayPlay = useMayPlayUnasked(props.card.gate);
  // The parent passes a new `onFailed` with each render. As a dependency it would run the effect
  // again and report the same refusal more than once.
  const passOn = useLatestRef(props.onFailed);
  useEffect(() => {
    // Only an explicit false counts as a failure. Any other falsy answer shows nothing and leaves
    // the turn where it is.
    if (mayPlay === false) passOn.current();
  }, [mayPlay, passOn]);
  return mayPlay ? <RecapVideo {...props} /> : null;
}
