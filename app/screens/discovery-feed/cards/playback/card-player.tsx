/*
 * Plays a card's video, or shows a notice in its place where the content is gated. Media without a
 * gate go straight to the open player; gated media first ask whether this viewer may play them,
 * and the open player mounts only on a yes. The open player joins the caller's callbacks with
 * analytics, error reports and the service that tracks how long a row waits for its video.
 */
import { useEffect, useMemo, useRef } from 'react';
import { clock, useLatestRef, useNetworkFlagBoolean } from '#app/platform';
import { CardVideo, type CardVideoProps, type PlayerAPI } from '#app/player';
import { hasGate, RestrictedNotice, useMayPlayUnasked } from '#app/screens/shared/content-gates';
import { useFeedServices } from '../../context';
import { FEED_FAST_FIRST_FRAME_BUFFER_MS, useFeedFastFirstFrame, useFeedQualityCap } from './flags';
import { cappedQuality } from './quality-cap';
import { type CardView, useCardAnalytics } from './use-card-analytics';
import { usePlayerErrorReport } from './use-error-report';

const FEED_PLAYER_POOL_FLAG = 'pemmaro_feed_android_player_pool';

/**
 * The omitted props can't be set by a caller.
 */
interface CardPlayerProps
  extends Omit<
    CardVideoProps,
    'tuning' | 'onFirstFrame' | 'onQualitiesAvailable' | 'onAnalyticsEvent' | 'onPlaySessionId'
  > {
  view: CardView;
  /** The row whose wait ends when this video plays. Leave it out if the caller ends the wait itself. */
  waitingRowId?: string;
}

function OpenCardPlayer({ view, waitingRowId, ...props }: CardPlayerProps) {
  // Gives the memoized handlers the caller's latest callbacks without making new handlers at each
  // render.
  const caller = useLatestRef(props);
  const { waits } = useFeedServices();
  // `onInit` is taken out because `analytics` is spread after `handlers` below and would replace
  // the combined `onInit`.
  const { onInit: trackInit, ...analytics } = useCardAnalytics(view, props.behaviors?.muted);
  const reportError = usePlayerErrorReport();
  const isPooled = useNetworkFlagBoolean(FEED_PLAYER_POOL_FLAG);
  const isFast = useFeedFastFirstFrame();
  const isCapped = useFeedQualityCap();
  const player = useRef<PlayerAPI | null>(null);
  // Memoized so that the object changes only with a flag. A flag that is off adds no key.
  const tuning = useMemo(
    () => ({
      ...(isPooled && { pooled: true }),
      ...(isFast && { lowLatencyInitialBufferMs: FEED_FAST_FIRST_FRAME_BUFFER_MS }),
    }),
    [isPooled, isFast],
  );

  const { isTapped } = view;
  useEffect(() => {
    if (isTapped && waitingRowId) waits.onTapToPlay(waitingRowId);
  }, [isTapped, waitingRowId, waits]);

  // These replace the caller's props of the same name in the spread below, so each one that a
  // caller may also pass has to forward the call through `caller`.
  const handlers = useMemo<Partial<CardVideoProps>>(
    () => ({
      onInit(api) {
        player.current = api;
        trackInit(api);
        caller.current.onInit?.(api);
      },
      onQualitiesAvailable({ names, auto }) {
        // The cap is applied only if its flag is on and `auto` is set. If `cappedQuality` finds no
        // match, the player's quality is left alone.
        const quality = isCapped && auto && cappedQuality(names);
        if (quality) player.current?.setQuality(quality);
      },
      onPlaybackError(error) {
        reportError(error);
        caller.current.onPlaybackError?.(error);
      },
      onPlaybackTransition({ state, occurredAtMs }) {
        caller.current.onPlaybackTransition?.({ state, occurredAtMs });
        // Passes on the time of the transition itself, so time spent in handlers doesn't lengthen
        // the measured wait.
        if (state === 'playing' && waitingRowId) waits.onVideoPlaying(waitingRowId, occurredAtMs);
      },
    }),
    [trackInit, reportError, waits, waitingRowId, isCapped, caller],
  );
  return <CardVideo {...props} {...handlers} {...analytics} tuning={tuning} />;
}

/** Leaves the card's picture still and says why, unless this viewer may see more. */
function GatedCardPlayer(props: CardPlayerProps) {
  const caller = useLatestRef(props);
  // Three outcomes: true plays, false shows the notice, and any other value means undecided, which
  // renders nothing and reports nothing yet.
  const mayPlay = useMayPlayUnasked(props.view.media.gate);
  useEffect(() => {
    if (mayPlay !== false) return;
    // Else the card would wait for the video.
    caller.current.onPlaybackStateChanged?.('idle');
    caller.current.onPlaybackTransition?.({ state: 'idle', occurredAtMs: clock().now() });
  }, [mayPlay, caller]);
  if (mayPlay) return <OpenCardPlayer {...props} />;
  return mayPlay === false ? <RestrictedNotice /> : null;
}

/** The player of every card and cell, with analytics and the error report. Give another video another `key`. */
export const CardPlayer = (props: CardPlayerProps) =>
  hasGate(props.view.media.gate) ? <GatedCardPlayer {...props} /> : <OpenCardPlayer {...props} />;
