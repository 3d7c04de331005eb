import { useEffect, useMemo, useRef } from 'react';
import { useLatestRef, useNetworkFlagBoolean } from '#app/platform';
import { CardVideo, type CardVideoProps, type PlayerAPI } from '#app/player';
import { useFeedServices } from '../../context';
import { FEED_FAST_FIRST_FRAME_BUFFER_MS, useFeedFastFirstFrame, useFeedQualityCap } from './flags';
import { cappedQuality } from './quality-cap';
import { type CardView, useCardAnalytics } from './use-card-analytics';
import { usePlayerErrorReport } from './use-error-report';

const FEED_PLAYER_POOL_FLAG = 'pemmaro_feed_android_player_pool';

interface CardPlayerProps
  extends Omit<
    CardVideoProps,
    'tuning' | 'onFirstFrame' | 'onQualitiesAvailable' | 'onAnalyticsEvent' | 'onPlaySessionId'
  > {
  view: CardView;
  /** The row whose wait ends when this video plays. Leave it out if the caller ends the wait itself. */
  waitingRowId?: string;
}

/** The player of every card and cell, with analytics and the error report. Give another video another `key`. */
export function CardPlayer({ view, waitingRowId, ...props }: CardPlayerProps) {
  const caller = useLatestRef(props);
  const { waits } = useFeedServices();
  const { onInit: trackInit, ...analytics } = useCardAnalytics(view, props.behaviors?.muted);
  const reportError = usePlayerErrorReport();
  const isPooled = useNetworkFlagBoolean(FEED_PLAYER_POOL_FLAG);
  const isFast = useFeedFastFirstFrame();
  const isCapped = useFeedQualityCap();
  const player = useRef<PlayerAPI | null>(null);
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

  const handlers = useMemo<Partial<CardVideoProps>>(
    () => ({
      onInit(api) {
        player.current = api;
        trackInit(api);
        caller.current.onInit?.(api);
      },
      onQualitiesAvailable({ names, auto }) {
        const quality = isCapped && auto && cappedQuality(names);
        if (quality) player.current?.setQuality(quality);
      },
      onPlaybackError(error) {
        reportError(error);
        caller.current.onPlaybackError?.(error);
      },
      onPlaybackTransition({ state, occurredAtMs }) {
        caller.current.onPlaybackTransition?.({ state, occurredAtMs });
        if (state === 'playing' && waitingRowId) waits.onVideoPlaying(waitingRowId, occurredAtMs);
      },
    }),
    [trackInit, reportError, waits, waitingRowId, isCapped, caller],
  );
  return <CardVideo {...props} {...handlers} {...analytics} tuning={tuning} />;
}
