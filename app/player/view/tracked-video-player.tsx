import { useLatencyTracking } from '#app/telemetry';
import { VideoPlayer, type VideoPlayerProps } from './video-player';

export interface TrackedVideoPlayerProps extends VideoPlayerProps {
  latencyName: string;
  /** Keeps the page's latency measurement from waiting for this player. */
  isNonCritical?: boolean;
}

/** A `VideoPlayer` measured as a component of its page: interactive at its first frame, or when it fails. */
export function TrackedVideoPlayer({ latencyName, isNonCritical, ...props }: TrackedVideoPlayerProps) {
  const { reportInteractive } = useLatencyTracking(latencyName, { isNonCritical });
  return (
    <VideoPlayer
      {...props}
      onFirstFrame={(event) => {
        reportInteractive();
        props.onFirstFrame?.(event);
      }}
      onPlaybackError={(error) => {
        if (!error.willRetry) reportInteractive();
        props.onPlaybackError?.(error);
      }}
    />
  );
}
