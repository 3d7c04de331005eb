import { memo, useEffect, useMemo, useState } from 'react';
import { StyleSheet } from 'react-native';
import { useShallow } from 'zustand/react/shallow';
import { useLatestRef } from '#app/platform';
import {
  type PlayerContent,
  THEATRE_PLAYER_TYPE,
  useKeepAwakeWhilePlaying,
  VideoPlayer,
  type VideoPlayerProps,
} from '#app/player';
import { useAuth } from '#app/session';
import { useReportErrorToSentryAndKavel } from '#app/telemetry';
import { useHostTheatrePlaybackGate, useTheatreSelector, useTheatreStoreApi } from '#app/theatre-session';
import {
  createPlayerCommands,
  createPlayerReportHandlers,
  useFollowPlayIntent,
  useIsVideoWatched,
} from '../video';
import { type PickedQualityRef, QualityServices, usePreferredRendition } from '../video/quality';
import type { VodMetadataModel } from './data';
import { useVodAnalytics } from './use-vod-analytics';
import type { VodPlayback } from './use-vod-playback';

interface VodPlayerProps {
  model: VodMetadataModel;
  playback: VodPlayback;
  pickedQualityRef: PickedQualityRef;
  rate: number;
  /** Crops the video to fill the screen. */
  fills: boolean;
}

/** A past broadcast's player: intents go from the theatre's store to the player, reports the other way. */
export const VodPlayer = memo(function VodPlayer(props: VodPlayerProps) {
  const { model, playback, rate, fills } = props;
  const { timeline, playerApiRef } = playback;
  const store = useTheatreStoreApi();
  const { getToken: getAuthToken } = useAuth();
  const analytics = useVodAnalytics(model, playback.tracking);
  const gated = useHostTheatrePlaybackGate();
  const reportError = useReportErrorToSentryAndKavel();
  const latest = useLatestRef({ analytics, gated, rate, reportError, channelLogin: model.owner.login });
  const { isPlaying, muted } = useTheatreSelector(
    useShallow((state) => ({ isPlaying: state.isPlaying, muted: state.isMuted })),
  );
  useKeepAwakeWhilePlaying(useIsVideoWatched());

  const [{ commands, handlers }] = useState(() => {
    const commands = createPlayerCommands(store, playerApiRef, latest);
    const reports = createPlayerReportHandlers(store, latest);
    const handlers = {
      ...reports,
      onInit(api) {
        playerApiRef.current = api;
        timeline.onPlayerReady();
      },
      onPlaySessionId: (id) => latest.current.analytics.onPlaySessionId(id),
      onAnalyticsEvent: (event) => latest.current.analytics.onAnalyticsEvent(event),
      onPlaybackStateChanged(state) {
        reports.onPlaybackStateChanged(state);
        if (state === 'paused' || state === 'ended') timeline.record();
        if (state === 'playing' || state === 'paused') commands.onReport(state === 'playing');
      },
      onFalsePause: commands.onFalsePause,
      onPlaying() {
        reports.onPlaying();
        // A new load starts at normal speed.
        playerApiRef.current?.setPlaybackRate(latest.current.rate);
      },
      onProgress: timeline.onProgress,
    } satisfies Partial<VideoPlayerProps>;
    return { commands, handlers };
  });

  const preferredQuality = usePreferredRendition();
  const autoplay = isPlaying && !gated;
  useFollowPlayIntent(commands, autoplay);
  useEffect(() => playerApiRef.current?.setPlaybackRate(rate), [playerApiRef, rate]);

  const content = useMemo<PlayerContent>(
    () => ({ type: 'vod', vodId: model.id, getAuthToken, playerType: THEATRE_PLAYER_TYPE }),
    [model.id, getAuthToken],
  );
  const behaviors = useMemo(
    () => ({ autoplay, muted, resizeMode: fills ? ('cover' as const) : ('contain' as const) }),
    [autoplay, muted, fills],
  );
  return (
    <>
      <VideoPlayer
        {...handlers}
        content={content}
        behaviors={behaviors}
        ownsPlayback
        preferredQuality={preferredQuality}
        style={StyleSheet.absoluteFill}
        testID="corvale-vod-player"
      />
      <QualityServices
        playerApiRef={playerApiRef}
        pickedQualityRef={props.pickedQualityRef}
        audioOnly={false}
        isActive={autoplay}
      />
    </>
  );
});
