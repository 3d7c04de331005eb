import { type RefObject, useEffect, useLayoutEffect, useMemo, useState } from 'react';
import { useIntl } from 'react-intl';
import { useShallow } from 'zustand/react/shallow';
import { useSingleSnackbar } from '#app/components';
import { useLatestRef } from '#app/platform';
import {
  areViewsHeld,
  mayPlayerErrorPass,
  type PlaybackError,
  type PlaybackState,
  type PlayerAPI,
  type PlayerLoad,
  type VideoPlayerProps,
} from '#app/player';
import { useReportErrorToSentryAndKavel } from '#app/telemetry';
import {
  type Size,
  type TheatreState,
  useTheatreSelector,
  useTheatreStoreApi,
  useTheatreTracking,
} from '#app/theatre-session';
import { effectiveDvrPlaybackRate, useDvrGapSeconds } from '../dvr';
import { messages } from './messages';
import { createPlayerCommands, createPlayerReportHandlers, useFollowPlayIntent } from './player-wiring';
import { createRewindPlayback } from './rewind-playback';

/** Live playback always runs at normal speed. */
const playbackRateOf = (state: TheatreState): number =>
  state.dvrContent ? effectiveDvrPlaybackRate(state) : 1;

interface TheatrePlayerBridgeOptions {
  playerApiRef: RefObject<PlayerAPI | null>;
  channelLogin: string;
  /** Whether something keeps the video from playing, whatever the viewer wants. */
  gated: boolean;
  multiformat: boolean;
  onVideoSize(size: Size): void;
  onPlaybackStarted(): void;
}

/**
 * Connects the theatre's store to its player: intents go to the player, reports to the store. Returns the
 * props of `VideoPlayer`. Reports cause no render here.
 */
export function useTheatrePlayerBridge(options: TheatrePlayerBridgeOptions) {
  const { playerApiRef, gated, multiformat } = options;
  const store = useTheatreStoreApi();
  const tracking = useTheatreTracking();
  const reportError = useReportErrorToSentryAndKavel();
  const gapSeconds = useDvrGapSeconds();
  const showSnackbar = useSingleSnackbar();
  const latest = useLatestRef({ ...options, reportError, gapSeconds, intl: useIntl(), showSnackbar });
  const { isPlaying, isMuted, scaleVideoToFill } = useTheatreSelector(
    useShallow(({ isPlaying, isMuted, scaleVideoToFill }) => ({ isPlaying, isMuted, scaleVideoToFill })),
  );
  const dvrContent = useTheatreSelector((state) => state.dvrContent);
  const rate = useTheatreSelector(playbackRateOf);

  const [{ commands, rewind, handlers }] = useState(() => {
    const theatre = store.getState;
    const commands = createPlayerCommands(store, playerApiRef, latest);
    const rewind = createRewindPlayback({
      store,
      getPlayer: () => playerApiRef.current,
      getGapSeconds: () => latest.current.gapSeconds,
    });
    const reports = createPlayerReportHandlers(store, latest);
    const handlers = {
      ...tracking.playerEvents,
      ...reports,
      onInit(api: PlayerAPI) {
        playerApiRef.current = api;
        tracking.setPlayer(api);
        rewind.onPlayerReplaced();
        api.setPlaybackRate(playbackRateOf(theatre()));
      },
      onLoad(load: PlayerLoad) {
        // An archive begins at its start, and the way to the viewer's place is a command, which waits for the app's return, too.
        const isHeld = areViewsHeld() && !theatre().dvrContent;
        theatre().setHeldLoad(isHeld ? load : null);
        // In the background the host's player follows the media controls: a pause that is none would become one.
        if (isHeld) commands.onLoad();
      },
      onPlaybackStateChanged(state: PlaybackState) {
        reports.onPlaybackStateChanged(state);
        // The previous frame belongs to another load.
        if (state === 'loading' && theatre().videoFirstFrame) theatre().setVideoFirstFrame(false);
        // At the archive's end, return to live. If the broadcast is over, the viewer is told so there.
        if (state === 'ended' && theatre().dvrContent) theatre().setDvrContent(null);
        if (state === 'playing' || state === 'paused') commands.onReport(state === 'playing');
      },
      onPlaybackError(error: PlaybackError) {
        reports.onPlaybackError(error);
        const { dvrContent, playerError, playbackDuration, videoLoadingContext } = theatre();
        const isRefused = playerError !== null && !mayPlayerErrorPass(playerError);
        // Once the archive has loaded, "Try again" leads back to the viewer's place in it.
        if (!isRefused || !dvrContent || playbackDuration > 0 || !videoLoadingContext.isLive) return;
        // A channel can keep its archive from some viewers. They still have the live stream.
        theatre().setDvrContent(null);
        const { intl, showSnackbar } = latest.current;
        showSnackbar({ type: 'error', message: intl.formatMessage(messages.failed) });
      },
      onFalsePause: commands.onFalsePause,
      onPlaying() {
        reports.onPlaying();
        latest.current.onPlaybackStarted();
      },
      onProgress: rewind.onProgress,
      onVideoSizeChanged: ({ widthPx, heightPx }) =>
        latest.current.onVideoSize({ width: widthPx, height: heightPx }),
    } satisfies Partial<VideoPlayerProps>;
    return { commands, rewind, handlers };
  });

  const shouldPlay = isPlaying && !gated;
  useFollowPlayIntent(commands, shouldPlay);

  useLayoutEffect(() => rewind.onContentChanged(dvrContent), [rewind, dvrContent]);
  const vodId = dvrContent?.vodId;
  // biome-ignore lint/correctness/useExhaustiveDependencies: new content starts at its default speed
  useEffect(() => playerApiRef.current?.setPlaybackRate(rate), [rate, vodId, playerApiRef]);

  const behaviors = useMemo(
    () => ({
      autoplay: shouldPlay,
      muted: isMuted,
      resizeMode: scaleVideoToFill ? ('cover' as const) : ('contain' as const),
      multiformat,
    }),
    [shouldPlay, isMuted, scaleVideoToFill, multiformat],
  );
  return { handlers, behaviors, shouldPlay };
}
