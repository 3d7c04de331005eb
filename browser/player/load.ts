import type { ErrorData } from 'hls.js';
import { newUUIDv4 } from '#app/platform';
import type {
  NativePlayerError,
  PlaybackState,
  PlayerViewEvents,
  PlayerViewSource,
  ResizeMode,
  SourceGroup,
} from '#app/player';
import { createCaptionCues } from './captions';
import { createEngineAnalytics } from './engine-analytics';
import { adoptPreload, lendStream } from './preloader';
import { closeStream, eventsOf, openStream, type Stream, withGroup } from './stream';
import { createTextCues } from './text-cues';

const AUDIO_ONLY = 'audio_only';
/** A live stream that lags more than this jumps to the live edge when it resumes. */
const MAX_LAG_SECONDS = 8;
/** How far behind the live edge a stream plays. */
const LATENCY_SECONDS = { low: 6, normal: 10 };

/** The viewer's playback intent, which outlives a single load. */
export interface PlaybackIntent {
  isPlaying: boolean;
  isMuted: boolean;
  rate: number;
  /** The chosen quality; null lets the player choose. */
  quality: string | null;
  group?: SourceGroup;
  resizeMode: ResizeMode;
  /** Whether to play close to the live edge; the library's default if undefined. */
  lowLatency?: boolean;
}

export type Emit = <Name extends keyof PlayerViewEvents>(name: Name, event: PlayerViewEvents[Name]) => void;

export interface LoadOptions {
  source: PlayerViewSource & { sourceUrl: string };
  intent: PlaybackIntent;
  /** Whether the same content loads again. The engine then begins a new play session. */
  isReload: boolean;
  videoSessionId: string;
  emit: Emit;
  /** Attaches the video element to the view. */
  show(video: HTMLVideoElement): void;
}

/** Removes an address's query, which holds the token. */
function withoutQuery(address: string): string {
  const { origin, pathname } = new URL(address, location.href);
  return origin + pathname;
}

function secondsAhead({ buffered, currentTime }: HTMLVideoElement): number {
  // A seek leaves other ranges behind; only the one at the playhead can be played on.
  for (let index = 0; index < buffered.length; index++) {
    const ahead = buffered.end(index) - currentTime;
    if (buffered.start(index) <= currentTime && ahead >= 0) return ahead;
  }
  return 0;
}

/** Seconds of video: 0 for a live stream, and the length so far for an archive that still grows. */
function durationOf({ video, hls }: Stream): number {
  if (Number.isFinite(video.duration)) return video.duration;
  const playlist = hls?.latestLevelDetails;
  return playlist?.type ? playlist.edge : 0;
}

/** Calls `empty`, which empties the video element, and shows its last frame until there is another one. */
function holdPicture(video: HTMLVideoElement, signal: AbortSignal, empty: () => void): void {
  const picture = document.createElement('canvas');
  picture.width = video.videoWidth;
  picture.height = video.videoHeight;
  picture.getContext('2d')?.drawImage(video, 0, 0);
  picture.style.cssText = video.style.cssText;
  video.after(picture);
  empty();
  const remove = () => picture.remove();
  video.requestVideoFrameCallback(remove);
  signal.addEventListener('abort', remove);
}

const isLiveStream = (stream: Stream) =>
  stream.video.duration === Number.POSITIVE_INFINITY && durationOf(stream) === 0;

/** Loads one URL and reports its events until it is closed. */
export function startLoad({ source, intent, isReload, videoSessionId, emit: send, show }: LoadOptions) {
  const startedAtMs = Date.now();
  const life = new AbortController();
  const { signal } = life;
  let stream: Stream | null = null;
  let loan: ReturnType<typeof lendStream> | null = null;
  let state: PlaybackState | null = null;
  let isAdopted = false;
  let hasPlayed = false;
  let hasFailed = false;
  let hasRecovered = false;
  let isSilenced = false;
  let statsAt = 0;

  const emit: Emit = (name, event) => {
    if (!signal.aborted) send(name, event);
  };
  const cues = createTextCues((text) => emit('onTextCue', { text }));
  const advanceCaptions = createCaptionCues((text) => emit('onTextCue', { text }));
  const level = () => stream?.hls?.levels[Math.max(0, stream.hls.currentLevel)];
  const quality = () => (intent.quality === AUDIO_ONLY ? AUDIO_ONLY : level()?.name);

  const analytics = createEngineAnalytics({
    playSessionId: isReload ? newUUIDv4() : source.playSessionId,
    isReload,
    send: (event) => emit('onAnalyticsEvent', event),
    sample: () => ({
      backend: 'browser',
      live: stream !== null && isLiveStream(stream),
      quality: quality(),
      current_bitrate: level()?.bitrate,
      vid_width: stream?.video.videoWidth,
      vid_height: stream?.video.videoHeight,
      muted: stream?.video.muted,
      volume: stream?.video.volume,
      video_session_id: videoSessionId,
    }),
  });

  function setState(next: PlaybackState): void {
    if (state === next) return;
    analytics.onState(state, next);
    state = next;
    const tell = () => emit('onPlaybackStateChanged', { state: next, occurredAtMs: Date.now() });
    tell();
    // As a phone's host that hears of a pause from two events of its engine.
    if (next === 'paused') tell();
  }

  function fail(error: Omit<NativePlayerError, 'engineStopped'>): void {
    if (hasFailed) return;
    hasFailed = true;
    stream?.video.pause();
    analytics.track('video_error', { video_error_code: error.code, video_error_result: error.result });
    emit('onPlayerError', { ...error, engineStopped: true });
  }

  /** After a pause, a live stream resumes at the live edge. */
  function catchUp(paused: Stream): void {
    const { video, hls } = paused;
    const live = isLiveStream(paused) ? hls?.liveSyncPosition : null;
    if (live && live - video.currentTime > MAX_LAG_SECONDS) video.currentTime = live;
  }

  async function play(video: HTMLVideoElement): Promise<void> {
    try {
      await video.play();
    } catch (error) {
      if ((error as Error).name !== 'NotAllowedError' || signal.aborted) return;
      // Without a user gesture, browsers allow only muted playback.
      isSilenced = video.muted = true;
      const unmute = () => {
        isSilenced = false;
        apply();
      };
      addEventListener('pointerdown', unmute, { once: true, capture: true, signal });
      await video.play().catch(() => {});
    }
  }

  /** Applies the playback intent to the element. */
  function apply(): void {
    if (!stream) return;
    const { video } = stream;
    video.muted = intent.isMuted || isSilenced;
    video.playbackRate = intent.rate;
    video.style.objectFit = intent.resizeMode;
    video.style.visibility = intent.quality === AUDIO_ONLY ? 'hidden' : '';
    if (intent.isPlaying && video.paused && !video.ended) {
      catchUp(stream);
      void play(video);
    }
    if (!intent.isPlaying && !video.paused) video.pause();
  }

  /** Moves a live stream to the distance from the live edge that its latency mode asks for. */
  function applyLatency(): void {
    if (!stream?.hls) return;
    const { hls, video } = stream;
    hls.targetLatency = intent.lowLatency === false ? LATENCY_SECONDS.normal : LATENCY_SECONDS.low;
    const position = video.duration === Number.POSITIVE_INFINITY ? hls.liveSyncPosition : null;
    if (position && hasPlayed) video.currentTime = position;
  }

  function sendQualities(): void {
    const names = (stream?.hls?.levels ?? []).map(({ name }) => name ?? '').reverse();
    if (names.length === 0) return;
    emit('onQualitiesAvailable', {
      names: [...names, AUDIO_ONLY],
      sourceName: names[0],
      auto: intent.quality === null,
      // The chosen one, also while another still plays.
      current: intent.quality ?? quality(),
    });
  }

  function applyQuality(): void {
    const { hls } = stream ?? {};
    if (hls) {
      const wanted = hls.levels.findIndex(({ name }) => name === intent.quality);
      hls.nextLevel = intent.quality === AUDIO_ONLY ? 0 : wanted;
    }
    apply();
    sendQualities();
  }

  /** Returns whether another playlist is being loaded. */
  function applySourceGroup(): boolean {
    if (!stream?.hls || !stream.groups) return false;
    const { hls, groups, video } = stream;
    const { group } = intent;
    if (group && group !== groups.group && groups.availableGroups.includes(group)) {
      // An archive that still grows would start over at its end.
      hls.config.startPosition = isLiveStream(stream) ? -1 : video.currentTime || -1;
      holdPicture(video, signal, () => hls.loadSource(withGroup(source.sourceUrl, group)));
      return true;
    }
    emit('onSourceGroupChanged', groups);
    return false;
  }

  function onProgress(video: HTMLVideoElement): void {
    const { currentTime: position, videoWidth: width, videoHeight: height } = video;
    emit('onProgress', { position, duration: stream ? durationOf(stream) : 0 });
    cues.advance(position);
    if (stream?.captions) advanceCaptions(stream.captions, position);
    analytics.onProgress();
    if (Date.now() - statsAt < 1000) return;
    statsAt = Date.now();
    emit('onStats', {
      videoBitrate: level()?.bitrate ?? 0,
      bufferSize: secondsAhead(video),
      latency: stream?.hls?.latency ?? 0,
      width,
      height,
      bandwidthEstimate: stream?.hls?.bandwidthEstimate,
      skippedFrames: video.getVideoPlaybackQuality().droppedVideoFrames,
      codecs: level()?.codecs,
      frameRate: level()?.frameRate,
    });
  }

  /** Takes over what something else has done to the element: the system, or the browser's own controls. */
  function followElement({ paused }: HTMLVideoElement): void {
    intent.isPlaying = !paused;
  }

  function onPlaying(): void {
    setState('playing');
    if (hasPlayed) return;
    hasPlayed = true;
    if (isAdopted) {
      const endTimeMs = Date.now();
      emit('onWarmPreloadLatency', { adoptedAtFirstPlaying: true, startTimeMs: startedAtMs, endTimeMs });
    }
    analytics.track('video-play', { time_since_load_start: Date.now() - startedAtMs });
  }

  function onSize({ videoWidth, videoHeight }: HTMLVideoElement): void {
    if (!videoWidth) return;
    emit('onVideoSizeChanged', { widthPx: videoWidth, heightPx: videoHeight });
    emit('onSessionData', {
      backend: 'browser',
      quality: quality(),
      vidHeight: videoHeight,
      vidWidth: videoWidth,
      videoSessionId,
    });
  }

  function followVideo(video: HTMLVideoElement): void {
    const follow = (name: keyof HTMLMediaElementEventMap | 'resize', run: () => void) =>
      video.addEventListener(name, run, { signal });
    follow('playing', () => {
      followElement(video);
      onPlaying();
    });
    follow('pause', () => {
      // Like many engines, this also says "paused" at the end and after an error.
      if (!video.ended && !hasFailed) followElement(video);
      setState('paused');
    });
    follow('waiting', () => {
      if (hasPlayed) setState('buffering');
    });
    follow('ended', () => setState('ended'));
    follow('timeupdate', () => onProgress(video));
    follow('seeking', () => cues.skipTo(video.currentTime));
    follow('seeked', () => emit('onSeekCompleted', { position: video.currentTime }));
    follow('resize', () => onSize(video));
    follow('error', () => {
      if (stream?.hls) return;
      const { code = 0, message = '' } = video.error ?? {};
      const isNetwork = code === MediaError.MEDIA_ERR_NETWORK;
      fail({ isAuth: false, isNetwork, message, code, result: 'media' });
    });
    const onFirstFrame = () => emit('onFirstFrame', undefined);
    // Browsers only report new frames; one that is already decoded shows on the next paint.
    if (video.readyState >= video.HAVE_CURRENT_DATA) {
      requestAnimationFrame(() => requestAnimationFrame(onFirstFrame));
    } else {
      video.requestVideoFrameCallback(onFirstFrame);
    }
    onSize(video);
  }

  function onHlsError({ fatal, type, details, response, networkDetails }: ErrorData): void {
    if (!fatal) return;
    // Try to recover from a decoder error once.
    if (type === 'mediaError' && !hasRecovered) {
      hasRecovered = true;
      stream?.hls?.recoverMediaError();
      apply();
      return;
    }
    const code = response?.code ?? 0;
    const answer = (networkDetails as XMLHttpRequest | null)?.responseText ?? '';
    const isAuth = code === 401 || code === 403;
    fail({
      isAuth,
      // A missing or forbidden stream would fail the same way on a retry.
      isNetwork: type === 'networkError' && code !== 404 && !isAuth,
      message: `${details} ${code} ${answer}`.trim(),
      code,
      result: details,
    });
  }

  function followPlaylist(hls: NonNullable<Stream['hls']>, video: HTMLVideoElement): void {
    const onManifest = () => {
      if (applySourceGroup()) return;
      // A stream that comes from another view may still have that one's quality.
      if (intent.quality || !hls.autoLevelEnabled) applyQuality();
      else sendQualities();
      // The playlist of another group has stopped the element.
      apply();
    };
    const { MANIFEST_PARSED, LEVEL_UPDATED, LEVEL_SWITCHED, ERROR } = eventsOf(hls);
    // The stream may move on to another load, which listens for itself.
    const follow: typeof hls.on = (name, run) => {
      hls.on(name, run);
      signal.addEventListener('abort', () => hls.off(name, run));
    };
    follow(MANIFEST_PARSED, onManifest);
    follow(LEVEL_UPDATED, (_name, { details }) => cues.read(details, video.currentTime));
    follow(LEVEL_SWITCHED, sendQualities);
    follow(ERROR, (_name, data) => onHlsError(data));
    // Retry at once when the network returns.
    addEventListener('online', () => hls.startLoad(), { signal });
    if (hls.levels.length > 0) onManifest();
  }

  function begin(opened: Stream): void {
    if (signal.aborted) {
      closeStream(opened);
      return;
    }
    stream = opened;
    loan = lendStream(sourceUrl, opened, () => {
      stream = null;
      life.abort();
    });
    followVideo(opened.video);
    if (opened.hls) followPlaylist(opened.hls, opened.video);
    if (intent.lowLatency === false) applyLatency();
    show(opened.video);
    apply();
  }

  setState('loading');
  const { sourceUrl } = source;
  const preload = isReload ? null : adoptPreload(sourceUrl);
  if (typeof preload === 'string') {
    emit('onWarmPreloadAdoptionFailure', { reason: preload, occurredAtMs: Date.now() });
  }
  isAdopted = preload instanceof Promise;
  const opening = preload instanceof Promise ? preload : openStream(sourceUrl, source, () => intent.group);
  void opening.then(begin);

  return {
    apply,
    applyQuality,
    applyLatency,
    seek(seconds: number): void {
      if (!stream) return;
      stream.video.currentTime = seconds;
      // The element stays paused at its end, even when the intent is to play.
      apply();
    },
    applySourceGroup,
    sendSnapshot(requestId: string): void {
      const video = stream?.video;
      emit('onAnalyticsSnapshot', {
        requestId,
        url: withoutQuery(sourceUrl),
        quality: quality(),
        currentBitrate: level()?.bitrate,
        advertisedBitrate: level()?.maxBitrate,
        averageBitrate: level()?.averageBitrate || level()?.bitrate,
        videoBufferSize: video && secondsAhead(video),
        videoWidth: video?.videoWidth,
        videoHeight: video?.videoHeight,
        lowLatency: source.lowLatency,
        videoCodec: level()?.videoCodec,
        muted: video?.muted,
        volume: video?.volume,
        vodTimestamp: video?.currentTime,
      });
    },
    /** Stops all events. The last frame may stay visible until the next load has one. */
    close(): () => void {
      life.abort();
      if (loan?.isTaken()) return () => {};
      stream?.video.pause();
      stream?.hls?.stopLoad();
      return () => loan?.end();
    },
  };
}

export type Load = ReturnType<typeof startLoad>;
