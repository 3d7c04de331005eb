import { createRef, memo, useEffect, useLayoutEffect, useRef, useState, useSyncExternalStore } from 'react';
import { StyleSheet, View, type ViewProps } from 'react-native';
import { hasHostView } from '#app/host';
import { lifecycle, noop, useLatestRef } from '#app/platform';
import { consumePreloadSession } from '../address';
import { type AdCueFeed, startAdCueFeed } from '../ads/raw-cues';
import { castController, isAirPlaySession } from '../host/cast';
import type { PlayerLoad } from '../host/media-session';
import { setViewPictureInPictureState } from '../host/picture-in-picture';
import { checkSleepTimer } from '../sleep-timer';
import { contentKeyOf, type PlayerContent } from './content';
import {
  AIRPLAY_COMPONENT_NAME,
  AirPlayPlayerView,
  areViewsHeld,
  type NativePlayerError,
  NativePlayerView,
  type PlaybackState,
  type PlaybackStateEvent,
  type PlayerSessionValues,
  type PlayerTuning,
  type PlayerViewCommands,
  type PlayerViewHandlers,
  type ResizeMode,
} from './native-view';
import { createPauses } from './pauses';
import { createPlayerAPI, type PlayerAPI } from './player-api';
import { sanitizePlayerErrorMessage } from './player-error';
import { createPlayhead } from './playhead';
import { usePlayerSource } from './source';

export interface PlayerBehaviors {
  muted?: boolean;
  autoplay?: boolean;
  resizeMode?: ResizeMode;
  /** Requests landscape and portrait together, where a stream has both. */
  multiformat?: boolean;
}

export interface PlaybackError {
  /** "unauthorized", "network", "unknown", or why there is no URL to play: "offline", "sub_only" … */
  reason: string;
  message: string;
  code?: number | string;
  result?: string;
  engineStopped?: boolean;
  /** Whether the player will retry automatically. */
  willRetry: boolean;
}

/** The view's handlers that are forwarded unchanged. */
type PassedOn = Pick<
  PlayerViewHandlers,
  | 'onProgress'
  | 'onSeekCompleted'
  | 'onSourceGroupChanged'
  | 'onTextCue'
  | 'onQualitiesAvailable'
  | 'onStats'
  | 'onAnalyticsSnapshot'
  | 'onFirstFrame'
  | 'onVideoSizeChanged'
  | 'onAnalyticsEvent'
  | 'onWarmPreloadLatency'
  | 'onWarmPreloadAdoptionFailure'
>;

/**
 * The player re-renders only when a prop changes, so keep `content`, `behaviors` and the handlers stable.
 * Changing `key` reloads the same content, which is how "try again" works.
 */
export interface VideoPlayerProps extends PassedOn, Pick<ViewProps, 'style' | 'testID'> {
  content: PlayerContent;
  behaviors?: PlayerBehaviors;
  tuning?: PlayerTuning;
  /**
   * Marks the main player, as opposed to a preview: it feeds the app's ad state and uses the network retry
   * budget.
   */
  ownsPlayback?: boolean;
  /** Whether the player only waits while another device plays the stream. An ad in which it waits would never end, so it has none. */
  isStandby?: boolean;
  /** The quality to restore after playback returns from another screen. */
  preferredQuality?: string | null;
  /** Called on every quality choice made through the `PlayerAPI`; null for automatic. */
  onQualityChange?(quality: string | null): void;
  onInit?(api: PlayerAPI): void;
  /** Called with the id of each play session. All events about this video carry the latest. */
  onPlaySessionId?(playSessionId: string): void;
  /** Called with each load of the view. */
  onLoad?(load: PlayerLoad): void;
  onPlaybackStateChanged?(state: PlaybackState): void;
  /** Called when the playback state changes. `occurredAtMs` is not a number when the view doesn't know it. */
  onPlaybackTransition?(transition: { state: PlaybackState; occurredAtMs: number }): void;
  onPlaying?(): void;
  onPaused?(): void;
  /** Called when a "paused" of the view is none, also one that was passed on: the engine has only stopped by itself. */
  onFalsePause?(): void;
  onPlaybackError?(error: PlaybackError): void;
  onStreamOffline?(): void;
  onAdStarted?(): void;
}

/** Whether the host has a view for playing on another screen. */
export const isAirPlayBackendAvailable = (): boolean => hasHostView(AIRPLAY_COMPONENT_NAME);

const isOnAirPlayNow = () => isAirPlayBackendAvailable() && isAirPlaySession(castController);

function followCast(onChange: () => void): () => void {
  if (!isAirPlayBackendAvailable()) return noop;
  const subscription = castController.subscribe(onChange);
  return () => subscription.remove();
}

interface Current {
  props: VideoPlayerProps;
  source: ReturnType<typeof usePlayerSource>;
}

/**
 * Forwards the view's events to the caller's latest handlers. Created once, so that events cause no render.
 */
function createBridge(current: () => Current) {
  const view = createRef<PlayerViewCommands>();
  const airPlayView = createRef<PlayerViewCommands>();
  const getView = () => airPlayView.current ?? view.current;
  const playhead = createPlayhead((seconds) => getView()?.seek(seconds));
  const pauses = createPauses();
  let adCues: AdCueFeed | null = null;
  let sessionValues: PlayerSessionValues | undefined;
  let toldPlaySessionId: string | undefined;

  /**
   * An engine that has failed may still be paused when it begins the next load. Call once React has committed, which can be what
   * begins it: only then is it known whether the load is to play.
   */
  function playUnlessPaused(): void {
    if (!pauses.isPaused()) getView()?.play();
  }

  function tellPlaySessionId(id: string): void {
    if (id === toldPlaySessionId) return;
    toldPlaySessionId = id;
    current().props.onPlaySessionId?.(id);
  }

  const handlers = {
    onPlaybackStateChanged({ state, occurredAtMs = Number.NaN }: PlaybackStateEvent) {
      const { props, source } = current();
      if (pauses.onReport(state)) {
        props.onFalsePause?.();
        if (state === 'paused') return;
      }
      if (state === 'loading' && !areViewsHeld()) queueMicrotask(playUnlessPaused);
      props.onPlaybackStateChanged?.(state);
      props.onPlaybackTransition?.({ state, occurredAtMs });
      if (state === 'paused') props.onPaused?.();
      if (state !== 'playing') return;
      playhead.onReady();
      source.retries.confirm();
      // This playback now owns the preload's id; the channel's next player gets a new one.
      const { content } = props;
      if (content.type === 'live') consumePreloadSession(content.channelLogin, source.playSessionId);
      props.onPlaying?.();
    },
    onPlayerError({ isAuth, isNetwork, message, code, result, engineStopped }: NativePlayerError) {
      const { props, source } = current();
      const willRetry =
        (isAuth && source.retries.withFreshToken()) || (isNetwork && source.retries.afterNetworkError());
      // An error is no state: without another one, the player would pass for paused until it has loaded again.
      if (engineStopped !== false && pauses.onReport('buffering')) {
        props.onFalsePause?.();
        handlers.onPlaybackStateChanged({ state: 'buffering' });
      }
      props.onPlaybackError?.({
        reason: isAuth ? 'unauthorized' : isNetwork ? 'network' : 'unknown',
        message: sanitizePlayerErrorMessage(message),
        code,
        ...(result != null && { result }),
        ...(engineStopped != null && { engineStopped }),
        willRetry,
      });
    },
    onTextCue(event: { text: string }) {
      const { props } = current();
      adCues?.ingest(event.text);
      if (event.text.includes('"vexora-stitched-ad"')) props.onAdStarted?.();
      props.onTextCue?.(event);
    },
    onSessionData(values: PlayerSessionValues) {
      sessionValues = values;
    },
    onProgress(event) {
      checkSleepTimer();
      if (playhead.accept(event)) current().props.onProgress?.(event);
    },
    onSeekCompleted(event) {
      playhead.onSeekCompleted(event);
      current().props.onSeekCompleted?.(event);
    },
    onSourceGroupChanged: (event) => current().props.onSourceGroupChanged?.(event),
    onQualitiesAvailable: (event) => current().props.onQualitiesAvailable?.(event),
    onStats: (event) => current().props.onStats?.(event),
    onAnalyticsSnapshot: (event) => current().props.onAnalyticsSnapshot?.(event),
    onFirstFrame(event) {
      const { props, source } = current();
      playhead.onReady();
      // Through a long pause, engines keep loading the playlist, and the token can expire more than once.
      source.retries.confirm();
      props.onFirstFrame?.(event);
    },
    onVideoSizeChanged: (event) => current().props.onVideoSizeChanged?.(event),
    onAnalyticsEvent(event) {
      // When the engine loads again, it begins a new play session.
      if (event.playSessionOrigin === 'reload' && event.playSessionId) tellPlaySessionId(event.playSessionId);
      current().props.onAnalyticsEvent?.(event);
    },
    onWarmPreloadLatency: (event) => current().props.onWarmPreloadLatency?.(event),
    onWarmPreloadAdoptionFailure: (event) => current().props.onWarmPreloadAdoptionFailure?.(event),
  } satisfies PlayerViewHandlers;

  return {
    view,
    airPlayView,
    handlers,
    playhead,
    pauses,
    tellPlaySessionId,
    api: createPlayerAPI({
      getView,
      onCommand: pauses.onCommand,
      seek(seconds) {
        if (current().props.content.type === 'live') getView()?.seek(seconds);
        else playhead.seek(seconds);
      },
      getSessionValues: () => sessionValues,
      onQualityChange: (quality) => current().props.onQualityChange?.(quality),
    }),
    feedAdState(): () => void {
      const feed = startAdCueFeed();
      adCues = feed;
      return () => {
        adCues = null;
        feed.remove();
      };
    },
  };
}

/** Plays a channel, a past broadcast or a plain address in the host's player view. */
export const VideoPlayer = memo(function VideoPlayer(props: VideoPlayerProps) {
  const { content, behaviors, tuning, ownsPlayback = false, isStandby = false } = props;
  const { preferredQuality, style, testID } = props;
  const { muted = false, autoplay = true, resizeMode = 'contain', multiformat = false } = behaviors ?? {};

  const source = usePlayerSource({ content, multiformat, usesRetryBudget: ownsPlayback });
  const { state, playbackKey, playSessionId } = source;
  const current = useLatestRef<Current>({ props, source });
  const [bridge] = useState(() => createBridge(() => current.current));
  const { view, airPlayView, handlers, playhead, pauses, api, tellPlaySessionId, feedAdState } = bridge;

  useEffect(() => {
    current.current.props.onInit?.(api);
  }, [api, current]);

  // A new feed for each load: the end of an ad can lie in what the player has missed meanwhile.
  const adSource = ownsPlayback && !isStandby ? playbackKey : null;
  useEffect(() => (adSource === null ? undefined : feedAdState()), [adSource, feedAdState]);

  const isReady = state.status === 'ready';
  useEffect(() => {
    if (isReady) tellPlaySessionId(playSessionId);
  }, [isReady, playSessionId, tellPlaySessionId]);

  useEffect(() => {
    if (state.status === 'ready')
      current.current.props.onLoad?.({ sourceUrl: state.url, playbackKey, playSessionId });
  }, [state, playbackKey, playSessionId, current]);

  useEffect(() => {
    if (state.status !== 'error') return;
    const { onStreamOffline, onPlaybackError } = current.current.props;
    // The service's reasons are upper case, the player's lower case.
    const reason = state.reason.toLowerCase();
    if (reason === 'offline') onStreamOffline?.();
    onPlaybackError?.({ reason, message: sanitizePlayerErrorMessage(state.message), willRetry: false });
  }, [state, current]);

  const isOnAirPlay = useSyncExternalStore(followCast, isOnAirPlayNow, isOnAirPlayNow);
  // One player plays one video at a time: another URL is another rendition of it, or has a new token.
  const video = content.type === 'url' ? 'url' : contentKeyOf(content);
  // biome-ignore lint/correctness/useExhaustiveDependencies: each of them begins a load
  useLayoutEffect(() => {
    playhead.onLoad(video);
    if (!areViewsHeld()) return;
    // The view only gets this load when the app returns.
    const subscription = lifecycle().subscribe((state) => {
      if (state !== 'active') return;
      subscription.remove();
      playhead.onLoad(video);
    });
    return () => subscription.remove();
  }, [playhead, video, playbackKey, isOnAirPlay]);
  // biome-ignore lint/correctness/useExhaustiveDependencies: `autoplay` only says how a session starts
  useLayoutEffect(() => pauses.onCommand(autoplay), [pauses, playSessionId]);
  const wasOnAirPlay = useRef(isOnAirPlay);
  useEffect(() => {
    const isBack = wasOnAirPlay.current && !isOnAirPlay;
    wasOnAirPlay.current = isOnAirPlay;
    // This view missed the quality chosen while playing on the other screen.
    if (isBack && preferredQuality) view.current?.setQuality(preferredQuality);
    if (isOnAirPlay) return () => setViewPictureInPictureState(null);
  }, [isOnAirPlay, preferredQuality, view]);

  const load = {
    ...tuning,
    sourceUrl: isReady ? state.url : undefined,
    playbackKey,
    playSessionId,
    autoplay,
    muted,
    resizeMode,
  };
  return (
    <View style={style} testID={testID}>
      <NativePlayerView
        {...load}
        {...(isOnAirPlay ? undefined : handlers)}
        ref={view}
        style={StyleSheet.absoluteFill}
      />
      {isOnAirPlay && (
        <AirPlayPlayerView
          {...load}
          {...handlers}
          ref={airPlayView}
          style={StyleSheet.absoluteFill}
          onPictureInPictureStateChanged={(event) => setViewPictureInPictureState(event.state)}
        />
      )}
    </View>
  );
});
