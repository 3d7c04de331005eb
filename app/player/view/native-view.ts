import { defineHostView } from '#app/host';

/**
 * The contract of the host's player view: props, events and commands. Handlers receive unwrapped payloads.
 * After a new `playbackKey`, the view must send no events of the previous load.
 */
export const NATIVE_COMPONENT_NAME = 'VexoraPrennicPlayerView';
export const AIRPLAY_COMPONENT_NAME = 'VexoraRNAirPlayPlayerView';

export type PlaybackState = 'idle' | 'loading' | 'buffering' | 'playing' | 'paused' | 'ended';
export type ResizeMode = 'cover' | 'contain';
/** The orientations that a stream may have a rendition for. */
export type SourceGroup = 'landscape' | 'portrait';

/** Optional hints for loading a stream; the view chooses whatever is missing. */
export interface PlayerTuning {
  /** Bits a second to begin with. */
  initialBitrate?: number;
  lowLatency?: boolean;
  lowLatencyInitialBufferMs?: number;
  /** "none": the view reports a network error at once and leaves the retry to us. */
  networkRecoveryMode?: 'none';
  /** Android: the view borrows its engine from the host's pool. */
  pooled?: boolean;
}

export interface PlayerViewSource extends PlayerTuning {
  /** Absent until the address is known. */
  sourceUrl?: string;
  /** The view loads anew whenever it changes, also from the same address. */
  playbackKey: string;
  playSessionId: string;
  autoplay: boolean;
  /** Changes while playing without a new load. */
  muted: boolean;
  resizeMode: ResizeMode;
}

export interface ProgressEvent {
  /** Seconds. */
  position: number;
  /** 0 while live. */
  duration: number;
}

export interface SourceGroupEvent {
  group: SourceGroup;
  availableGroups: readonly SourceGroup[];
}

export interface UnavailableQuality {
  name: string;
  height: number;
  framerate?: number;
  filterReasons: readonly string[];
  authReasons: readonly string[];
}

export interface PlayerQualities {
  /** Best first. */
  names: readonly string[];
  sourceName?: string;
  /** The view selects the quality automatically. */
  auto: boolean;
  current?: string | null;
  unavailableQualities?: readonly UnavailableQuality[];
}

export interface PlayerStats {
  videoBitrate: number;
  /** Seconds buffered ahead. */
  bufferSize: number;
  /** Seconds behind the broadcaster. */
  latency: number;
  width: number;
  height: number;
  /** Bits per second, like `videoBitrate`. */
  bandwidthEstimate?: number;
  skippedFrames?: number;
  codecs?: string;
  frameRate?: number;
}

/** What reports about a view's end say of the player. */
export interface PlayerSessionValues {
  backend?: string;
  quality?: string;
  vidHeight?: number;
  vidWidth?: number;
  videoSessionId?: string;
}

export interface AnalyticsSnapshot {
  requestId?: string;
  /** Without its query: that holds the token. */
  url?: string;
  prennicSessionId?: string;
  quality?: string;
  currentBitrate?: number;
  advertisedBitrate?: number;
  averageBitrate?: number;
  videoBufferSize?: number;
  videoWidth?: number;
  videoHeight?: number;
  lowLatency?: boolean;
  videoCodec?: string;
  muted?: boolean;
  volume?: number;
  vodTimestamp?: number;
}

/** One event that the video engine measured. */
export interface NativeAnalyticsEvent {
  name: string;
  properties: Record<string, unknown>;
  playSessionId?: string;
  /** Epoch milliseconds; not a number when missing. */
  occurredAtMs: number;
  /** The host has sent it to analytics itself. */
  nativeKavelEnabled: boolean;
  /** "reload": the engine loaded the same content again, as a new play session. */
  playSessionOrigin?: string;
}

export interface NativePlayerError {
  /** The token isn't accepted. */
  isAuth: boolean;
  isNetwork: boolean;
  message: string;
  code: number | string;
  result?: string | null;
  engineStopped?: boolean | null;
}

export interface PlaybackStateEvent {
  state: PlaybackState;
  occurredAtMs?: number;
}

export interface PlayerViewEvents {
  onProgress: ProgressEvent;
  onSeekCompleted: { position: number };
  onSourceGroupChanged: SourceGroupEvent;
  /** The JSON text of an ad cue, or a caption. */
  onTextCue: { text: string };
  onSessionData: PlayerSessionValues;
  onQualitiesAvailable: PlayerQualities;
  onStats: PlayerStats;
  onPlaybackStateChanged: PlaybackStateEvent;
  onAnalyticsSnapshot: AnalyticsSnapshot;
  onFirstFrame: undefined;
  onVideoSizeChanged: { widthPx: number; heightPx: number };
  onPlayerError: NativePlayerError;
  onAnalyticsEvent: NativeAnalyticsEvent;
  /** The time from tap to first frame of a preloaded stream. Times are epoch milliseconds. */
  onWarmPreloadLatency: { adoptedAtFirstPlaying: boolean; startTimeMs: number; endTimeMs: number };
  onWarmPreloadAdoptionFailure: { reason: string; occurredAtMs: number };
}

export type PlayerViewHandlers = {
  [Name in keyof PlayerViewEvents]?: (event: PlayerViewEvents[Name]) => void;
};

/** Their arguments cross to the host as a list. */
export type PlayerViewCommands = {
  play(): void;
  pause(): void;
  /** Reclaims the host's single shared player for this view. */
  reassertActive(): void;
  /** 1 or 0. */
  setMuted(muted: number): void;
  setPlaybackRate(rate: number): void;
  setQuality(quality: string): void;
  setAutoQuality(): void;
  setSourceGroup(group: SourceGroup): void;
  seek(seconds: number): void;
  requestAnalyticsSnapshot(requestId: string): void;
};

const COMMANDS = [
  'play',
  'pause',
  'reassertActive',
  'setMuted',
  'setPlaybackRate',
  'setQuality',
  'setAutoQuality',
  'setSourceGroup',
  'seek',
  'requestAnalyticsSnapshot',
] as const satisfies readonly (keyof PlayerViewCommands)[];

export interface AirPlayViewHandlers
  extends Pick<
    PlayerViewHandlers,
    | 'onPlaybackStateChanged'
    | 'onFirstFrame'
    | 'onQualitiesAvailable'
    | 'onProgress'
    | 'onPlayerError'
    | 'onAnalyticsSnapshot'
    | 'onTextCue'
  > {
  onAirPlayStateChanged?(event: unknown): void;
  onTimedMetadata?(event: unknown): void;
  onPictureInPictureStateChanged?(event: { state: string }): void;
}

export const NativePlayerView = defineHostView<PlayerViewSource & PlayerViewHandlers, PlayerViewCommands>(
  NATIVE_COMPONENT_NAME,
  COMMANDS,
);

/** Replaces the player view while video plays on another screen. Most hosts have none. */
export const AirPlayPlayerView = defineHostView<PlayerViewSource & AirPlayViewHandlers, PlayerViewCommands>(
  AIRPLAY_COMPONENT_NAME,
  COMMANDS,
);
