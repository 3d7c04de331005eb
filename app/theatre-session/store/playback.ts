import type { PlaybackState, PlayerLoad, PlayerQualities, PlayerStats } from '#app/player';
import type { Change } from './change';

/** The facts that decide whether the video shows that it is loading. */
export interface VideoLoadingContext {
  /** Whether the channel's data has still to arrive. */
  channelDataPending: boolean;
  isLive: boolean;
  /** Whether this stream has played in this theatre. */
  hasPlayed: boolean;
  isDockedOrFloating: boolean;
  adIsPlaying: boolean;
}

export const INITIAL_VIDEO_LOADING_CONTEXT: VideoLoadingContext = {
  channelDataPending: true,
  isLive: false,
  hasPlayed: false,
  isDockedOrFloating: false,
  adIsPlaying: false,
};

export interface VideoSize {
  widthPx: number;
  heightPx: number;
}

export type StatsOverlay = 'none' | 'video' | 'ad';

/** The player's reported state, and the viewer's playback intent. */
export interface PlaybackFacts {
  /** The state that the player's view reports; the player's bridge adds "error". */
  playbackState: PlaybackState | 'error';
  /** The stream's last load, if it began while React Native kept it from the player's view. */
  heldLoad: PlayerLoad | null;
  /** Whether the viewer wants the video to play; the player follows this. */
  isPlaying: boolean;
  /** Whether the viewer wants the sound off; the player follows this. */
  isMuted: boolean;
  scaleVideoToFill: boolean;
  qualities: PlayerQualities | null;
  /** The quality chosen for casting; null stands for "Auto". */
  selectedCastQuality: string | null;
  lowLatency: boolean;
  qualityPending: boolean;
  statsOverlay: StatsOverlay;
  videoStats: PlayerStats | null;
  /** The size of the stream's frames; null until the player reports it. */
  videoSize: VideoSize | null;
  videoDisplaySize: { width: number; height: number } | null;
  videoFirstFrame: boolean;
  videoLoadingContext: VideoLoadingContext;
  /** Whether the content is meant to play now. */
  isPlaybackActive: boolean;
  /** An error that ends playback until somebody does something about it. */
  playerError: { reason: string } | null;
  /** The reason that the theatre shows. */
  effectivePlayerErrorReason: string | null;
  /** The playback position, in seconds. */
  playbackPosition: number;
  /** The video's length in seconds; while rewinding, the length of the archive. */
  playbackDuration: number;
  /** Whether the theatre is neither docked nor in picture-in-picture. */
  theatreFullScreen: boolean;
}

export const INITIAL_PLAYBACK: PlaybackFacts = {
  playbackState: 'idle',
  heldLoad: null,
  isPlaying: true,
  isMuted: false,
  scaleVideoToFill: false,
  qualities: null,
  selectedCastQuality: null,
  lowLatency: true,
  qualityPending: false,
  statsOverlay: 'none',
  videoStats: null,
  videoSize: null,
  videoDisplaySize: null,
  videoFirstFrame: false,
  videoLoadingContext: INITIAL_VIDEO_LOADING_CONTEXT,
  isPlaybackActive: false,
  playerError: null,
  effectivePlayerErrorReason: null,
  playbackPosition: 0,
  playbackDuration: 0,
  theatreFullScreen: true,
};

export const playbackActions = (change: Change<PlaybackFacts>) => ({
  setPlaybackState: (playbackState: PlaybackFacts['playbackState']) => change({ playbackState }),
  setHeldLoad: (heldLoad: PlayerLoad | null) => change({ heldLoad }),
  setIsPlaying: (isPlaying: boolean) => change({ isPlaying }),
  setIsMuted: (isMuted: boolean) => change({ isMuted }),
  setScaleVideoToFill: (scaleVideoToFill: boolean) => change({ scaleVideoToFill }),
  setQualities: (qualities: PlaybackFacts['qualities']) => change({ qualities }),
  setSelectedCastQuality: (selectedCastQuality: string | null) => change({ selectedCastQuality }),
  setLowLatency: (lowLatency: boolean) => change({ lowLatency }),
  setQualityPending: (qualityPending: boolean) => change({ qualityPending }),
  setStatsOverlay: (statsOverlay: StatsOverlay) => change({ statsOverlay }),
  setVideoStats: (videoStats: PlaybackFacts['videoStats']) => change({ videoStats }),
  setVideoSize: (videoSize: VideoSize) => change({ videoSize }),
  setVideoDisplaySize: (videoDisplaySize: PlaybackFacts['videoDisplaySize']) => change({ videoDisplaySize }),
  setVideoFirstFrame: (videoFirstFrame: boolean) => change({ videoFirstFrame }),
  setVideoLoadingContext: (videoLoadingContext: VideoLoadingContext) => change({ videoLoadingContext }),
  setIsPlaybackActive: (isPlaybackActive: boolean) => change({ isPlaybackActive }),
  setPlayerError: (playerError: PlaybackFacts['playerError']) =>
    change({ playerError, effectivePlayerErrorReason: playerError?.reason ?? null }),
  setTheatreFullScreen: (theatreFullScreen: boolean) => change({ theatreFullScreen }),
  setPlaybackProgress: ({ position, duration }: { position: number; duration: number }) =>
    change({ playbackPosition: position, playbackDuration: duration }),
});
