import type { TheatreState, VideoLoadingContext } from './store';

/** Whether the video shows that it is loading. */
export function isVideoSurfaceLoading(
  context: VideoLoadingContext,
  isPlaybackActive: boolean,
  playbackState: TheatreState['playbackState'],
  dvrSeeking: boolean,
  videoFirstFrame: boolean,
): boolean {
  if (context.isDockedOrFloating || context.adIsPlaying) return false;
  if (context.channelDataPending) return true;
  if (!context.isLive || playbackState === 'error') return false;
  // Once a frame has been shown, only a slow seek shows the loading state.
  return videoFirstFrame || context.hasPlayed ? dvrSeeking : isPlaybackActive;
}

/** Whether a first frame is expected: neither a gate nor an offline channel prevents it. */
export const isFirstFrameComing = (state: TheatreState): boolean =>
  !state.videoFirstFrame &&
  isVideoSurfaceLoading(state.videoLoadingContext, state.isPlaybackActive, state.playbackState, false, false);
