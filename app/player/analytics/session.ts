/*
 * Tracks the views of one player by combining engine events, playback transitions, snapshots and
 * app state changes. A lifecycle controller decides when a view counts and which session id is
 * current; this code feeds it, builds the properties and sends the events. "video-play" leaves by
 * two paths: `sendVideoPlay` when the engine reports one, and `emitResumedVideoPlay` when the
 * controller asks for one. Each input informs the controller before the current id is read for
 * sending, except for a pause, which belongs to the view before the transition.
 */
import type { AnalyticsProperties, LifecycleState } from '#app/platform';
import type { PowerState } from '../host/battery';
import type { AnalyticsSnapshot, NativeAnalyticsEvent } from '../view/native-view';
import {
  buildForwardedProperties,
  nowOf,
  type PlayerAnalyticsConfig,
  trackAnonymousVideoPlay,
} from './forwarded-properties';
import { admit, VIDEO_PLAY_EVENT } from './forwarder';
import { getPowerStateSnapshot } from './power-state';
import {
  createVideoPlayLifecycleController,
  type LifecyclePlaybackState,
  type PlaybackSource,
  type ResumeRequest,
  type VideoPlayLifecycleConfig,
} from './video-play-lifecycle';
import {
  buildBackgroundFields,
  buildResumeVideoPlayProperties,
  type ContentKind,
  filterDeclaredProperties,
} from './video-play-properties';

/**
 * Not used for properties, apart from `policy`; these reach the controller through the spread of
 * `config`.
 */
type LifecycleInputs = Pick<
  VideoPlayLifecycleConfig<AnalyticsSnapshot>,
  | 'policy'
  | 'mintPlaySessionId'
  | 'getContinuation'
  | 'requestSnapshot'
  | 'reportAnomaly'
  | 'countedContent'
  | 'setTimer'
>;

export interface PlayerAnalyticsSessionConfig
  extends Omit<PlayerAnalyticsConfig, 'getFromAppForeground' | 'declaredVideoPlayProperties'>,
    LifecycleInputs {
  /**
   * Required here, whereas the plain forwarder falls back to a default set.
   */
  declaredVideoPlayProperties: ReadonlySet<string>;
  getPowerState?(): PowerState;
  /** The content kind of a resumed view, where it differs from the content's own. */
  videoPlayContentKind?: ContentKind;
  /**
   * Called only for views that the controller resumes. Its values override the other app
   * properties.
   */
  sampleAppProperties?(): AnalyticsProperties;
  /** Called after each "video-play" that was sent. */
  onCountedViewStarted?(playSessionId: string): void;
}

/** Tracks one player's views: each is counted once, and again when watching resumes after a break. */
export function createNativePlayerAnalyticsSession(sessionConfig: PlayerAnalyticsSessionConfig) {
  // The last usable bitrate from a snapshot, read through the getter below unless the caller
  // supplies one.
  let averageBitrate: number | undefined;
  const config: PlayerAnalyticsSessionConfig = {
    ...sessionConfig,
    getAverageBitrate: sessionConfig.getAverageBitrate ?? (() => averageBitrate),
  };
  const { track, trackingStore, policy, contentKind = 'live', declaredVideoPlayProperties } = config;
  const now = () => nowOf(config);

  // The properties of the content's first engine "video-play", from which resumed views are built.
  let sdkTemplate: AnalyticsProperties | undefined;
  // The latest admitted engine event. Pause and resume events borrow its properties, since no
  // engine event comes with them.
  let latestSdk: { properties: AnalyticsProperties; occurredAtMs: number } | undefined;
  // Set while a tracked pause is open, so that repeated "paused" states send one event.
  let pausedPlaySessionId: string | undefined;
  let lastPlayingAtMs = 0;
  let isAppActive = true;

  /** Links a view to the first of the same content: each load counts as a view, so one sitting can have several. */
  function linkToFirstView(playSessionId: string | undefined): AnalyticsProperties {
    // If the first view is "a" and the next is "b", events for "b" link to "a", while "a" itself
    // carries no link.
    const first = controller.getOriginalPlaySessionId();
    return first && first !== playSessionId ? { original_play_session_id: first } : {};
  }

  function emitResumedVideoPlay(request: ResumeRequest, snapshot: AnalyticsSnapshot | undefined): void {
    // Built from empty engine properties, because no engine event triggers this view; the engine's
    // share comes from the template and latest event below.
    const appProperties = {
      ...buildForwardedProperties(config, VIDEO_PLAY_EVENT, {}, request.playSessionId),
      ...linkToFirstView(request.playSessionId),
      ...config.sampleAppProperties?.(),
    };
    const properties = buildResumeVideoPlayProperties({
      sdkTemplate,
      latestSdkProperties: latestSdk,
      resumePlayingAtMs: lastPlayingAtMs,
      snapshot,
      appProperties,
      powerState: (config.getPowerState ?? getPowerStateSnapshot)(),
      request,
      policy,
      contentKind: config.videoPlayContentKind ?? contentKind,
      clipVideoCodec: config.rendition?.codecs?.split(',')[0]?.trim() || undefined,
      clientTimeMillis: now(),
      declaredProperties: declaredVideoPlayProperties,
    });
    track(VIDEO_PLAY_EVENT, properties);
    trackAnonymousVideoPlay(track, properties);
    config.onCountedViewStarted?.(request.playSessionId);
  }

  // The functions above read `controller` when they run, so none of them may be called until this
  // assignment is complete.
  const controller = createVideoPlayLifecycleController<AnalyticsSnapshot>({
    ...config,
    nowMs: now,
    // Keeps the store in step, so that others who read it report the controller's current session.
    onPlaySessionIdChanged: (playSessionID) => trackingStore.set({ playSessionID }),
    emitVideoPlay: emitResumedVideoPlay,
  });

  function sendVideoPlay(
    properties: AnalyticsProperties,
    playSessionId: string | undefined,
    occurredAtMs: number,
  ): void {
    const decision = controller.resolveSdkVideoPlay();
    // Stored before the drop check, so that even a dropped event can serve as the template.
    sdkTemplate ??= properties;
    if (decision.kind === 'drop') return;
    const { resume, hiddenAttribution } = decision;
    // When this event completes a resume, the id of the resumed view wins over the current one.
    const id = resume?.playSessionId ?? playSessionId;
    const forwarded = {
      ...buildForwardedProperties(config, VIDEO_PLAY_EVENT, properties, id, occurredAtMs),
      ...linkToFirstView(id),
      ...(resume && buildBackgroundFields(resume, policy)),
      ...(hiddenAttribution && buildBackgroundFields(hiddenAttribution, policy)),
    };
    // The declared names limit only this event; the anonymous one picks its fields from the full
    // set.
    track(VIDEO_PLAY_EVENT, filterDeclaredProperties(forwarded, declaredVideoPlayProperties));
    trackAnonymousVideoPlay(track, forwarded);
    // Reached only after sending, so a dropped event is never noted as sent.
    controller.noteVideoPlaySent(resume);
    if (typeof forwarded.play_session_id === 'string')
      config.onCountedViewStarted?.(forwarded.play_session_id);
  }

  /**
   * Tracks a pause or resume. The engine reports them too, but misses those caused by returning to the app.
   */
  const trackPause = (name: 'video_pause' | 'video_resume', playSessionId: string) =>
    track(name, buildForwardedProperties(config, name, latestSdk?.properties ?? {}, playSessionId));

  return {
    controller,

    onSdkAnalyticsEvent(event: NativeAnalyticsEvent): void {
      const name = admit(config, event);
      if (!name) return;
      const { properties, occurredAtMs } = event;
      // The controller must learn of new sessions and reloads before the current id is read below,
      // or the event would carry the previous view's id.
      if (typeof properties.play_session_id === 'string') {
        controller.onSdkPlaySession(properties.play_session_id, occurredAtMs);
      }
      if (event.playSessionOrigin === 'reload' && event.playSessionId) {
        controller.onEngineReload(event.playSessionId, occurredAtMs);
      }
      // Saved before the return for pauses, so that a pause reported by the engine still refreshes
      // these properties.
      latestSdk = { properties, occurredAtMs };
      const playSessionId = controller.getCurrentPlaySessionId() ?? event.playSessionId;
      // Pauses are sent from `onPlaybackTransition` instead; passing this one on would count them
      // twice.
      if (name === 'video_pause') return;
      if (name === VIDEO_PLAY_EVENT) sendVideoPlay(properties, playSessionId, occurredAtMs);
      else track(name, buildForwardedProperties(config, name, properties, playSessionId));
    },

    onPlaybackTransition(
      transition: { state: LifecyclePlaybackState; occurredAtMs: number },
      source: PlaybackSource,
    ): void {
      const { state, occurredAtMs } = transition;
      if (state === 'playing') lastPlayingAtMs = occurredAtMs;
      // Read before the controller handles the transition, so that a pause is attributed to the
      // view that was playing.
      const playSessionId = controller.getCurrentPlaySessionId();
      controller.onPlaybackTransition(transition, source);
      // A pause in the background isn't tracked. In the foreground, "paused", "paused", "playing"
      // sends one `video_pause` and, if the view is still the same, one `video_resume`.
      if (state === 'paused' && isAppActive && playSessionId && !pausedPlaySessionId) {
        pausedPlaySessionId = playSessionId;
        trackPause('video_pause', playSessionId);
      }
      if (state === 'playing' && pausedPlaySessionId) {
        // Once a new view has begun, the paused one can't resume.
        if (controller.getCurrentPlaySessionId() === pausedPlaySessionId) {
          trackPause('video_resume', pausedPlaySessionId);
        }
        pausedPlaySessionId = undefined;
      }
    },

    onAnalyticsSnapshot(snapshot: AnalyticsSnapshot): void {
      // A missing, zero, negative or non-finite bitrate leaves the last good value in place.
      const bitrate = snapshot.averageBitrate ?? 0;
      if (Number.isFinite(bitrate) && bitrate > 0) averageBitrate = bitrate;
      controller.onAnalyticsSnapshot(snapshot);
    },

    onAppStateChanged(state: LifecycleState): void {
      // "inactive" counts as neither foreground nor background, so the previous state stands.
      if (state === 'inactive') return;
      isAppActive = state === 'active';
      if (isAppActive) controller.onAppForegrounded(now());
      else controller.onAppBackgrounded(now());
    },

    onContentChanged(contentKey: string, playSessionId: string, origin?: 'load' | 'reload'): void {
      // Read before the change, to tell below whether the controller took it as new content.
      const { contentGeneration } = controller.getState();
      controller.onContentChanged(contentKey, playSessionId, origin);
      trackingStore.set({ playSessionID: controller.getCurrentPlaySessionId() });
      // With an unchanged generation, the template, latest event, open pause and bitrate still
      // belong to this content and are kept.
      if (controller.getState().contentGeneration === contentGeneration) return;
      sdkTemplate = undefined;
      latestSdk = undefined;
      pausedPlaySessionId = undefined;
      averageBitrate = undefined;
    },

    dispose: () => controller.dispose(),
  };
}

export type NativePlayerAnalyticsSession = ReturnType<typeof createNativePlayerAnalyticsSession>;
