import { useEffect, useLayoutEffect, useRef, useState } from 'react';
import { lifecycle, useLatestRef, useTrack, useViewerId } from '#app/platform';
import { isAdPlaying, type PlayerAPI, type PlayerTrackingStore } from '#app/player';
import { useTheatreSelector, useTheatreStoreApi } from '#app/theatre-session';
import {
  buildVodSeekEventProperties,
  clampSeekTarget,
  seekBackTarget,
  seekForwardTarget,
  type VodSeekSource,
} from './controls';
import type { VodMetadataModel } from './data';
import { createVodTimeline, type VodTimelineStart } from './timeline';

const VOD_SEEK_EVENT = 'vod_seek';

interface VodPlaybackOptions extends VodTimelineStart {
  model: VodMetadataModel;
  tracking: PlayerTrackingStore;
  onInteraction(): void;
}

/** A past broadcast's timeline and the viewer's actions on it. The result is stable; the start is read once. */
export function useVodPlayback({ model, tracking, onInteraction, ...start }: VodPlaybackOptions) {
  const store = useTheatreStoreApi();
  const latest = useLatestRef({
    onInteraction,
    track: useTrack(),
    viewerId: useViewerId(),
    isPlaying: useTheatreSelector((state) => state.isPlaying),
  });
  const playerApiRef = useRef<PlayerAPI | null>(null);

  const [playback] = useState(() => {
    const theatre = store.getState;
    const timeline = createVodTimeline({
      ...start,
      store,
      videoId: model.id,
      durationSeconds: model.durationSeconds,
      seekPlayer: (seconds) => playerApiRef.current?.seek(seconds),
      getViewerId: () => latest.current.viewerId,
      isAdPlaying,
    });

    function seek(source: VodSeekSource, targetOf: (position: number, duration: number) => number): void {
      const { playbackPosition: currentSeconds, playbackDuration: duration } = theatre();
      const targetSeconds = clampSeekTarget(targetOf(currentSeconds, duration), duration);
      latest.current.onInteraction();
      timeline.seek(targetSeconds);
      if (theatre().playbackState === 'ended' && targetSeconds < duration)
        theatre().setPlaybackState('paused');
      const ids = { vodId: model.id, playbackId: tracking.get().playSessionID };
      latest.current.track(
        VOD_SEEK_EVENT,
        buildVodSeekEventProperties({ ...ids, source, currentSeconds, targetSeconds }),
      );
    }

    return {
      timeline,
      tracking,
      playerApiRef,
      onScrub: (seconds: number) => seek('scrubber', () => seconds),
      onJumpBack: () => seek('back-button', seekBackTarget),
      onJumpForward: () => seek('forward-button', seekForwardTarget),
      onPlayPause(): void {
        latest.current.onInteraction();
        if (theatre().playbackState === 'ended') {
          timeline.seek(0);
          theatre().setPlaybackState('paused');
        }
        theatre().setIsPlaying(!latest.current.isPlaying);
      },
    };
  });

  const { timeline } = playback;
  useLayoutEffect(() => timeline.begin(), [timeline]);
  useEffect(() => {
    const subscription = lifecycle().subscribe((state) => {
      if (state !== 'active') timeline.record();
    });
    return () => {
      subscription.remove();
      timeline.record();
    };
  }, [timeline]);
  return playback;
}

export type VodPlayback = ReturnType<typeof useVodPlayback>;
