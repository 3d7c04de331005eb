import type { AnalyticsClient } from '#app/platform';

export interface DvrTrackingContext {
  track: AnalyticsClient['track'];
  broadcastId: string | null | undefined;
  /** Identifies one rewind, from leaving live until the return. */
  playbackId: string;
  streamRuntimeSeconds: number;
  vodId: string;
}

interface DvrSeek {
  currentOffsetSeconds: number;
  pauseTriggered: boolean;
  targetOffsetSeconds: number;
}

export function trackDvrSeek(context: DvrTrackingContext, seek: DvrSeek): void {
  context.track('dvr_seek', {
    broadcast_id: context.broadcastId ?? '',
    dvr_current_seconds_offset: seek.currentOffsetSeconds,
    pause_triggered: seek.pauseTriggered,
    playback_id: context.playbackId,
    stream_runtime_in_seconds: context.streamRuntimeSeconds,
    target_offset: seek.targetOffsetSeconds,
    vod_id: context.vodId,
  });
}

export function trackDvrSkipToLive(context: DvrTrackingContext, currentOffsetSeconds: number): void {
  context.track('dvr_skip_to_live', {
    dvr_current_seconds_offset: currentOffsetSeconds,
    playback_id: context.playbackId,
    stream_runtime_in_seconds: context.streamRuntimeSeconds,
  });
}
