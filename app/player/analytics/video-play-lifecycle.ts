/*
 * Turns loads, app hiding, playback transitions and engine events into decisions about counted
 * views. The handlers share one state object and at most one pending resume request. An engine
 * event goes through resolveSdkVideoPlay, and the caller must confirm a sent one with
 * noteVideoPlaySent, since resolving alone marks nothing as counted. A pause, end or stop while
 * hidden ends the view; the next play mints a session id, requests a snapshot and waits up to
 * SNAPSHOT_FALLBACK_MS. Whichever comes first, the snapshot, the timer or an engine event, takes
 * the request, and the others then find none.
 */
import { clock } from '#app/platform';

export const SNAPSHOT_FALLBACK_MS = 500;
export const UNRESOLVED_BROADCAST_ID = 'unresolved';
/** The tolerated skew between the host's clock and ours. */
const HIDDEN_TIME_SLACK_MS = 1000;

/**
 * Buffering and unknown transitions neither end nor resume a view. At the moment the app is
 * hidden, though, unknown ends it while buffering does not.
 */
export type LifecyclePlaybackState = 'playing' | 'paused' | 'buffering' | 'ended' | 'error' | 'unknown';
export type PlaybackSource = 'chromecast' | 'airplay' | 'pip' | 'local';

export interface EffectivePlayback {
  source: PlaybackSource;
  state: LifecyclePlaybackState;
  adIsPlaying: boolean;
}

export interface VideoPlayPolicy {
  /** "unrestricted": every load counts as a view. Anything else: the same content counts once. */
  countMode: string;
  /** Whether a view reports how long the app was hidden before it. */
  tracksHiddenTime: boolean;
}

export interface HiddenAttribution {
  originalPlaySessionId?: string;
  timeSpentHiddenMs?: number;
}

/** A view that begins again after the app came back. */
export interface ResumeRequest extends HiddenAttribution {
  playSessionId: string;
  /** The generation of the ended view that this request resumes. */
  generation: number;
  snapshotRequestId: string;
}

export type VideoPlayDecision =
  { kind: 'drop' } | { kind: 'send'; resume?: ResumeRequest; hiddenAttribution?: HiddenAttribution };

export interface VideoPlayLifecycleConfig<Snapshot extends { requestId?: string }> {
  policy: VideoPlayPolicy;
  /**
   * Must run on the same time base as the times passed to the handlers, because both are compared.
   */
  nowMs(): number;
  mintPlaySessionId(): string;
  /** Returns how the video plays now, on whichever screen that is. */
  getContinuation(): EffectivePlayback;
  requestSnapshot(requestId: string): void;
  emitVideoPlay(request: ResumeRequest, snapshot: Snapshot | undefined): void;
  onPlaySessionIdChanged(playSessionId: string): void;
  reportAnomaly(anomaly: { errorType: string; reason: string }): void;
  /** Content counted by any player, not by this controller alone. */
  countedContent?: { hasCounted(contentKey: string): boolean; markCounted(contentKey: string): void };
  setTimer?(run: () => void, ms: number): { cancel(): void };
}

interface HiddenInterval {
  startedAtMs: number;
  endedAtMs: number;
}

export interface VideoPlayLifecycleState {
  contentKey?: string;
  contentGeneration: number;
  engineLoadGeneration: number;
  /**
   * Goes up by one when a view ends while the app is hidden. Equal to lastSentResumeGeneration, it
   * says that this ended view was already resumed.
   */
  resumeGeneration: number;
  currentPlaySessionId?: string;
  /**
   * The first session id of the content. Reloads and resumes change currentPlaySessionId but leave
   * this one.
   */
  originalPlaySessionId?: string;
  sdkPlaySessionId?: string;
  countedViewSdkPlaySessionId?: string;
  hasCountedCurrentContent: boolean;
  currentPlayback?: EffectivePlayback;
  appIsBackgrounded: boolean;
  hiddenStartedAtMs?: number;
  closedHiddenIntervals: readonly HiddenInterval[];
  /**
   * Closed hidden time since the last counted view. A change of content does not clear it; only a
   * counted view does.
   */
  accumulatedHiddenMs: number;
  viewEndedDuringBackground: boolean;
  surfaceReenteredPendingLoad: boolean;
  lastAppliedLoadPlaySessionId?: string;
  pendingSnapshotRequestId?: string;
  lastSentResumeGeneration?: number;
  lastSdkVideoPlayGeneration?: number;
  hasSentVideoPlayForContentGeneration: boolean;
}

function startTimer(run: () => void, ms: number) {
  const handle = clock().setTimeout(run, ms);
  return { cancel: () => clock().clearTimeout(handle) };
}

/** Where the video plays: on another screen, in the small window, else here. */
export function resolveEffectivePlayback(
  playbacks: Partial<Record<Exclude<PlaybackSource, 'local'>, Omit<EffectivePlayback, 'source'>>> & {
    local: Omit<EffectivePlayback, 'source'>;
  },
): EffectivePlayback {
  // The order is the priority: with both airplay and pip present, airplay wins.
  for (const source of ['chromecast', 'airplay', 'pip'] as const) {
    const playback = playbacks[source];
    if (playback) return { ...playback, source };
  }
  return { ...playbacks.local, source: 'local' };
}

/** Whether two live keys are the same content: the first had no broadcast id yet, the second has one. */
function isSameBroadcastNamed(before: string | undefined, next: string): boolean {
  const [beforeType, beforeChannel, beforeId, ...beforeRest] = (before ?? '').split(':');
  const [nextType, nextChannel, nextId, ...nextRest] = next.split(':');
  // True for live:mira:unresolved followed by live:mira:7. A missing first key splits into one
  // empty part and fails the type check; a key with a fourth part or an empty new id fails too.
  return (
    beforeType === 'live' &&
    nextType === 'live' &&
    beforeRest.length + nextRest.length === 0 &&
    beforeChannel === nextChannel &&
    beforeId === UNRESOLVED_BROADCAST_ID &&
    Boolean(nextId) &&
    nextId !== UNRESOLVED_BROADCAST_ID
  );
}

/**
 * Decides for one player which of the engine's "video-play" events count as a view, and begins a new view when
 * watching ended while the app was hidden and goes on after its return. It sends nothing itself.
 */
export function createVideoPlayLifecycleController<Snapshot extends { requestId?: string }>(
  config: VideoPlayLifecycleConfig<Snapshot>,
) {
  const { policy, setTimer = startTimer } = config;
  const state: VideoPlayLifecycleState = {
    contentGeneration: 0,
    engineLoadGeneration: 0,
    resumeGeneration: 0,
    hasCountedCurrentContent: false,
    appIsBackgrounded: false,
    closedHiddenIntervals: [],
    accumulatedHiddenMs: 0,
    viewEndedDuringBackground: false,
    surfaceReenteredPendingLoad: false,
    hasSentVideoPlayForContentGeneration: false,
  };
  let pendingResume: { request: ResumeRequest; timer?: { cancel(): void } } | null = null;
  // Start of the first hiding since the last counted view. Hidden time cannot exceed the time
  // since then, which hiddenAttribution uses as its bound.
  let hiddenWindowStart: number | undefined;
  let contentChangedAt: number | undefined;
  let isDisposed = false;

  /** Whether an engine event belongs to this content. Late events can belong to the content before. */
  const isOfThisContent = (at: number) =>
    Number.isFinite(at) && (contentChangedAt === undefined || at >= contentChangedAt);

  // Works on the time of the event, not of its arrival, so a pause reported after the return still
  // falls into its closed interval. Both ends count as hidden, and a time that is not finite never
  // does.
  const occurredWhileHidden = (at: number) =>
    Number.isFinite(at) &&
    ((state.hiddenStartedAtMs !== undefined && at >= state.hiddenStartedAtMs) ||
      state.closedHiddenIntervals.some(({ startedAtMs, endedAtMs }) => at >= startedAtMs && at <= endedAtMs));

  // Drops the request and its timer but not the minted id, which stays the current session id
  // until the next mint or load.
  function clearPendingResume(): void {
    pendingResume?.timer?.cancel();
    pendingResume = null;
    state.pendingSnapshotRequestId = undefined;
  }

  function endViewInBackground(): void {
    // Several reports can describe one end, such as a pause and a host stop. The guard keeps them
    // to one generation.
    if (state.viewEndedDuringBackground) return;
    state.viewEndedDuringBackground = true;
    state.resumeGeneration++;
  }

  /** Resets the counting for a new load or new content. */
  function startUncounted(): void {
    state.countedViewSdkPlaySessionId = state.sdkPlaySessionId;
    state.hasCountedCurrentContent = false;
    state.hasSentVideoPlayForContentGeneration = false;
    state.viewEndedDuringBackground = false;
    state.lastSdkVideoPlayGeneration = undefined;
    state.lastSentResumeGeneration = undefined;
    // A request left over here would win in resolveSdkVideoPlay and give the new load the session
    // of the old view.
    clearPendingResume();
  }

  function startNewLoad(playSessionId: string): void {
    state.lastAppliedLoadPlaySessionId = playSessionId;
    state.currentPlaySessionId = playSessionId;
    state.originalPlaySessionId ??= playSessionId;
    startUncounted();
    config.onPlaySessionIdChanged(playSessionId);
  }

  function markVideoPlaySent(resume?: ResumeRequest): void {
    state.hasSentVideoPlayForContentGeneration = true;
    state.lastSdkVideoPlayGeneration = state.contentGeneration;
    state.hasCountedCurrentContent = true;
    state.countedViewSdkPlaySessionId = state.sdkPlaySessionId;
    if (state.contentKey !== undefined) config.countedContent?.markCounted(state.contentKey);
    if (resume) {
      state.lastSentResumeGeneration = resume.generation;
      clearPendingResume();
    }
    state.accumulatedHiddenMs = 0;
    state.closedHiddenIntervals = [];
    // If the app is still hidden, the open interval will later be added from its start, so the
    // window must begin there too.
    hiddenWindowStart = state.appIsBackgrounded ? state.hiddenStartedAtMs : undefined;
    state.viewEndedDuringBackground = false;
  }

  function hiddenAttribution(now: number): HiddenAttribution | undefined {
    if (!policy.tracksHiddenTime) return undefined;
    if (state.accumulatedHiddenMs === 0 && state.closedHiddenIntervals.length === 0) return undefined;
    const hidden = Math.round(state.accumulatedHiddenMs);
    // Hidden for 5,000 ms in a window of 4,200 ms passes, since the bound is 5,200 with the slack;
    // 5,300 ms would be omitted and reported.
    const isPlausible =
      Number.isSafeInteger(hidden) &&
      hidden >= 0 &&
      (hiddenWindowStart === undefined || hidden <= now - hiddenWindowStart + HIDDEN_TIME_SLACK_MS);
    if (!isPlausible) {
      config.reportAnomaly({ errorType: 'video-play-hidden-time', reason: 'hidden-time-implausible' });
    }
    return {
      ...(isPlausible && { timeSpentHiddenMs: hidden }),
      ...(state.originalPlaySessionId && { originalPlaySessionId: state.originalPlaySessionId }),
    };
  }

  /** Gives the resumed view a play session id of its own. */
  function mintResumeIdentity(now: number): ResumeRequest | null {
    if (!state.currentPlaySessionId) return null;
    const attribution = hiddenAttribution(now);
    const playSessionId = config.mintPlaySessionId();
    state.currentPlaySessionId = playSessionId;
    config.onPlaySessionIdChanged(playSessionId);
    return {
      ...attribution,
      playSessionId,
      generation: state.resumeGeneration,
      snapshotRequestId: `resume-${playSessionId}`,
    };
  }

  function sendResume(request: ResumeRequest, snapshot: Snapshot | undefined): void {
    // Recorded before the emit, so that a call back into the controller finds no pending request
    // and cannot mint another for this generation.
    state.lastSentResumeGeneration = request.generation;
    clearPendingResume();
    config.emitVideoPlay(request, snapshot);
    markVideoPlaySent(request);
  }

  function resumeInForeground(): void {
    const canResume =
      !state.appIsBackgrounded &&
      !isDisposed &&
      state.viewEndedDuringBackground &&
      !pendingResume &&
      state.lastSentResumeGeneration !== state.resumeGeneration;
    if (!canResume || config.getContinuation().state !== 'playing') return;
    const request = mintResumeIdentity(config.nowMs());
    if (!request) return;
    const pending: NonNullable<typeof pendingResume> = { request };
    pendingResume = pending;
    state.pendingSnapshotRequestId = request.snapshotRequestId;
    pending.timer = setTimer(() => {
      pending.timer = undefined;
      config.reportAnomaly({ errorType: 'video-play-snapshot-timeout', reason: 'snapshot-timeout' });
      // A timer that fires for a request already replaced or cleared must not send it again.
      if (pendingResume === pending) sendResume(request, undefined);
    }, SNAPSHOT_FALLBACK_MS);
    // Called last: a view that responds synchronously must find the request.
    config.requestSnapshot(request.snapshotRequestId);
  }

  return {
    policy,

    onContentChanged(contentKey: string, playSessionId: string, origin: 'load' | 'reload' = 'load'): void {
      const wasReentered = state.surfaceReenteredPendingLoad;
      const isRepeated =
        playSessionId === state.lastAppliedLoadPlaySessionId && contentKey === state.contentKey;
      if (!wasReentered && isRepeated) return;
      state.lastAppliedLoadPlaySessionId = playSessionId;
      state.engineLoadGeneration++;
      state.surfaceReenteredPendingLoad = false;
      if (contentKey === state.contentKey) {
        // The same content under a new session id keeps its count after a plain load; a reload or
        // a re-entry makes it countable again.
        if (origin === 'reload' || wasReentered) startNewLoad(playSessionId);
        return;
      }
      if (isSameBroadcastNamed(state.contentKey, contentKey)) {
        // Only the name changes here, so a view counted under the placeholder is not counted
        // twice.
        state.contentKey = contentKey;
        if (wasReentered) startNewLoad(playSessionId);
        return;
      }
      if (state.contentKey !== undefined) state.contentGeneration++;
      state.contentKey = contentKey;
      // From now on, engine events stamped earlier are ignored as belonging to the content before.
      contentChangedAt = config.nowMs();
      state.currentPlaySessionId = playSessionId;
      state.originalPlaySessionId = playSessionId;
      startUncounted();
    },

    onEngineReload(playSessionId: string, at: number): void {
      // An id already applied would otherwise reset the count of its own load, and before the
      // first content there is nothing to reload.
      if (playSessionId === state.lastAppliedLoadPlaySessionId || state.contentKey === undefined) return;
      if (!isOfThisContent(at)) return;
      state.engineLoadGeneration++;
      state.surfaceReenteredPendingLoad = false;
      startNewLoad(playSessionId);
    },

    onSdkPlaySession(playSessionId: string, at: number): void {
      if (playSessionId && isOfThisContent(at)) state.sdkPlaySessionId = playSessionId;
    },

    onSurfaceReentered(): void {
      state.surfaceReenteredPendingLoad = true;
    },

    onAppBackgrounded(at: number): void {
      if (state.appIsBackgrounded) return;
      state.appIsBackgrounded = true;
      state.hiddenStartedAtMs = at;
      hiddenWindowStart ??= at;
      const playback = config.getContinuation();
      state.currentPlayback = playback;
      // Playback that continues, in picture-in-picture or as audio, is still being watched.
      if (!playback.adIsPlaying && ['paused', 'ended', 'error', 'unknown'].includes(playback.state)) {
        endViewInBackground();
      }
    },

    // Closes the interval but resumes nothing. The resume waits for a playing transition or the
    // next engine event.
    onAppForegrounded(at: number): void {
      if (!state.appIsBackgrounded) return;
      state.appIsBackgrounded = false;
      const startedAtMs = state.hiddenStartedAtMs;
      state.hiddenStartedAtMs = undefined;
      if (startedAtMs === undefined) return;
      const length = Math.round(at - startedAtMs);
      // A clock that ran backwards, or a time that is not a number, leaves no interval and adds
      // nothing to the sum.
      if (at >= startedAtMs && Number.isSafeInteger(length)) {
        state.closedHiddenIntervals = [...state.closedHiddenIntervals, { startedAtMs, endedAtMs: at }];
        state.accumulatedHiddenMs += length;
      } else {
        config.reportAnomaly({ errorType: 'video-play-hidden-time', reason: 'hidden-interval-unusable' });
      }
    },

    onPlaybackTransition(
      { state: next, occurredAtMs }: { state: LifecyclePlaybackState; occurredAtMs: number },
      source: PlaybackSource,
      isAdPlaying?: boolean,
    ): void {
      const playback = config.getContinuation();
      state.currentPlayback = playback;
      const isElsewhere = playback.source === 'chromecast' || playback.source === 'airplay';
      // While casting or on AirPlay, reports from other sources are ignored, so a pause of the
      // local player ends no view.
      if (isElsewhere && source !== playback.source) return;
      if (next === 'playing') {
        if (state.appIsBackgrounded && state.viewEndedDuringBackground && occurredWhileHidden(occurredAtMs)) {
          // Playback resumed before the app returned, so the view never ended.
          state.viewEndedDuringBackground = false;
          clearPendingResume();
        } else {
          resumeInForeground();
        }
      } else if (next === 'paused' || next === 'ended' || next === 'error') {
        // The view stays ended, so the request can be made anew at the next play.
        clearPendingResume();
        // The caller's isAdPlaying, even false, takes precedence over the one from
        // getContinuation. A pause during an ad does not end the view.
        if (!(isAdPlaying ?? playback.adIsPlaying) && occurredWhileHidden(occurredAtMs))
          endViewInBackground();
      }
    },

    /** Called when the host stopped playback because the app went to the background. */
    onStoppedForBackground({ occurredAtMs }: { occurredAtMs: number }): void {
      if (occurredWhileHidden(occurredAtMs)) endViewInBackground();
    },

    onAnalyticsSnapshot(snapshot: Snapshot): void {
      if (pendingResume && snapshot.requestId === state.pendingSnapshotRequestId) {
        sendResume(pendingResume.request, snapshot);
      }
    },

    /** Decides whether the engine's latest "video-play" counts as a view. */
    resolveSdkVideoPlay(): VideoPlayDecision {
      if (pendingResume) return { kind: 'send', resume: pendingResume.request };
      // The engine was faster than the playing transition. The new id is not stored as pending, so
      // calling again before noteVideoPlaySent would mint yet another.
      if (state.viewEndedDuringBackground && state.lastSentResumeGeneration !== state.resumeGeneration) {
        const resume = mintResumeIdentity(config.nowMs());
        return resume ? { kind: 'send', resume } : { kind: 'drop' };
      }
      if (state.hasSentVideoPlayForContentGeneration) return { kind: 'drop' };
      // The check above applies to unrestricted counting as well, which therefore lifts only the
      // limit per content, not per load.
      if (policy.countMode !== 'unrestricted') {
        const { contentKey, hasCountedCurrentContent } = state;
        const isCounted = contentKey !== undefined && config.countedContent?.hasCounted(contentKey);
        if (hasCountedCurrentContent || isCounted) return { kind: 'drop' };
      }
      const attribution = hiddenAttribution(config.nowMs());
      return { kind: 'send', ...(attribution && { hiddenAttribution: attribution }) };
    },

    noteVideoPlaySent: markVideoPlaySent,
    getCurrentPlaySessionId: () => state.currentPlaySessionId,
    getOriginalPlaySessionId: () => state.originalPlaySessionId,
    // The copy is shallow, but its interval list does not change afterwards, because a new array
    // replaces it each time.
    getState: (): VideoPlayLifecycleState => ({ ...state }),

    dispose(): void {
      // Blocks later resumes from playing transitions; clearing the request below also cancels its
      // timer.
      isDisposed = true;
      clearPendingResume();
    },
  };
}
