import { useMemo, useState } from 'react';
import { useAnalytics, useLatestRef } from '#app/platform';
import { type DvrContent, useTheatreSelector, useTheatreStoreApi } from '#app/theatre-session';
import type { TheatreControlsProps } from '../contracts';
import {
  absoluteDvrOffset,
  dvrWindowOf,
  isWithinDvrGap,
  streamAgeSeconds,
  trackDvrSeek,
  trackDvrSkipToLive,
  useDvrGapSeconds,
} from '../dvr';
import type { DvrSkip } from './double-tap-seek';
import { dvrSkipTarget, type SkipDirection } from './dvr-skip';

export interface TheatreTransportControls {
  /** Whether the broadcast has an archive to rewind into. */
  isDvrAvailable: boolean;
  /** Whether the viewer is behind live. */
  isDvrActive: boolean;
  /** What double taps need in order to skip; undefined where there is nothing to rewind. */
  dvrSkip: DvrSkip | undefined;
  onDvrSkip(vodId: string, direction: SkipDirection, steps: number): void;
  /** Seeks to a second of the archive; one that counts as live returns to live. */
  onDvrSeek(seconds: number): void;
  onReturnToLive(): void;
  onPlayPause(): void;
  onMuteToggle(): void;
  onSettings(): void;
  onShare(): void;
  onMore(): void;
  onViewers(): void;
  onClips(): void;
  /** Whether the viewer may not clip. The button stays pressable, and a press says why. */
  clipsDimmed: boolean;
  onRotate(): void;
  onBack(): void;
}

type TransportInput = Pick<
  TheatreControlsProps,
  | 'channel'
  | 'controls'
  | 'dvrVodId'
  | 'adIsPlaying'
  | 'rotation'
  | 'trackUi'
  | 'onOpenShare'
  | 'onOpenViewerList'
  | 'clipping'
  | 'minimizeTheatre'
>;

/** The viewer's playback actions, for any stage. The functions are stable. */
export function useTheatreTransportControls(input: TransportInput): TheatreTransportControls {
  const { dvrVodId, adIsPlaying } = input;
  const clipsDimmed = input.clipping.isRefused;
  const store = useTheatreStoreApi();
  const latest = useLatestRef({ ...input, gapSeconds: useDvrGapSeconds(), analytics: useAnalytics() });
  const isDvrActive = useTheatreSelector((state) => state.dvrContent !== null);

  const [actions] = useState(() => {
    /** Wraps a viewer's action, so that it keeps the controls up. */
    const own = (act: () => void) => () => {
      latest.current.controls.registerInteraction();
      act();
    };

    const streamAge = () => streamAgeSeconds(latest.current.channel?.stream?.createdAt);
    let playbackId: string | undefined;

    /** Moves playback to a place in the archive, or to live, and tracks the move. */
    function goTo(next: DvrContent | null): void {
      const theatre = store.getState();
      const vodId = (next ?? theatre.dvrContent)?.vodId;
      if (!vodId) return;
      if (!theatre.dvrContent || !playbackId) playbackId = theatre.mintDvrPlaybackId();
      const { analytics, channel } = latest.current;
      const { dvrPosition, dvrDuration } = dvrWindowOf(theatre, streamAge());
      const context = {
        track: analytics.track,
        broadcastId: channel?.stream?.id,
        playbackId,
        streamRuntimeSeconds: streamAge() ?? dvrDuration,
        vodId,
      };
      if (next) {
        const targetOffsetSeconds = absoluteDvrOffset(next, dvrDuration);
        trackDvrSeek(context, {
          currentOffsetSeconds: dvrPosition,
          pauseTriggered: false,
          targetOffsetSeconds,
        });
      } else {
        trackDvrSkipToLive(context, dvrPosition);
      }
      theatre.setDvrContent(next);
    }

    function onDvrSeek(seconds: number): void {
      const { controls, dvrVodId, gapSeconds } = latest.current;
      const theatre = store.getState();
      const vodId = theatre.dvrContent?.vodId ?? dvrVodId;
      if (!vodId) return;
      controls.registerInteraction();
      const offsetSeconds = Math.floor(seconds);
      const isLive = isWithinDvrGap(dvrWindowOf(theatre, streamAge()).dvrDuration, offsetSeconds, gapSeconds);
      goTo(isLive ? null : { vodId, offsetSeconds });
    }

    function onDvrSkip(vodId: string, direction: SkipDirection, steps: number): void {
      const { controls, trackUi, gapSeconds } = latest.current;
      const { dvrContent, playbackPosition, playbackDuration } = store.getState();
      if (!dvrContent && direction === 'forward') return;
      if (controls.visible) controls.registerInteraction();
      const itemName = direction === 'back' ? 'seek_back_button' : 'seek_forward_button';
      trackUi({ interaction: 'tap', subScreen: 'video_player', itemName });
      goTo(
        dvrSkipTarget(direction, steps, {
          vodId,
          dvrContent,
          position: playbackPosition,
          duration: playbackDuration,
          streamAge: streamAge(),
          gapSeconds,
        }),
      );
    }

    return {
      onDvrSkip,
      onDvrSeek,
      onReturnToLive: own(() => goTo(null)),
      onPlayPause: own(() => store.getState().setIsPlaying(!store.getState().isPlaying)),
      onMuteToggle: own(() => store.getState().setIsMuted(!store.getState().isMuted)),
      onSettings: own(() => store.getState().setSettingsOpen(true)),
      onShare: own(() => latest.current.onOpenShare()),
      onMore: own(() => store.getState().setMoreMenuOpen(true)),
      onViewers: own(() => latest.current.onOpenViewerList()),
      onClips: own(() => latest.current.clipping.handleCreateClip()),
      onRotate: own(() => latest.current.rotation.rotate()),
      onBack: () => latest.current.minimizeTheatre(),
    };
  });

  const isDvrAvailable = dvrVodId !== null;
  const dvrSkip = useMemo<DvrSkip | undefined>(() => {
    if (dvrVodId === null || adIsPlaying) return undefined;
    return {
      key: dvrVodId,
      canSkip: (direction) => direction === 'back' || store.getState().dvrContent !== null,
      skip: (direction, steps) => actions.onDvrSkip(dvrVodId, direction, steps),
    };
  }, [dvrVodId, adIsPlaying, store, actions]);

  return useMemo(
    () => ({ ...actions, isDvrAvailable, isDvrActive, dvrSkip, clipsDimmed }),
    [actions, isDvrAvailable, isDvrActive, dvrSkip, clipsDimmed],
  );
}
