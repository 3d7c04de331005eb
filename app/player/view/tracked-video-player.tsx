import { useLatencyTracking } from '#app/telemetry';
import { CardVideo, type CardVideoProps } from './card-video';

interface TrackedVideoPlayerProps extends CardVideoProps {
  latencyName: string;
  /** Keeps the page's latency measurement from waiting for this player. */
  isNonCritical?: boolean;
}

/** A `CardVideo` measured as a component of its page: interactive at its first frame, or when it fails. */
export function TrackedVideoPlayer({ latencyName, isNonCritical, ...props }: TrackedVideoPlayerProps) {
  const { reportInteractive } = useLatencyTracking(latencyName, { isNonCritical });
  return (
    <CardVideo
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
