import { createContext, type ReactNode, useContext, useMemo, useState } from 'react';
import { useLatestRef, useTrack } from '#app/platform';
import { isAdPlaying, useIsAdPlaying } from '#app/player';
import { type DvrContent, useTheatreSelector, useTheatreStoreApi } from '#app/theatre-session';
import {
  absoluteDvrOffset,
  dvrSeeksLoadedArchive,
  dvrWindowOf,
  isWithinDvrGap,
  streamAgeSeconds,
  trackDvrSeek,
  trackDvrSkipToLive,
  useDvrGapSeconds,
  useLivePictureAge,
} from '../dvr';
import { useLiveTheatre } from '../state';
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
  /** Plays the live stream, also if the viewer has paused. */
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

function useTransport(): TheatreTransportControls {
  const { channel, dvrVodId } = useLiveTheatre('channel');
  const { rotation } = useLiveTheatre('layout');
  const controls = useLiveTheatre('controls');
  const clipping = useLiveTheatre('clipping');
  const actions = useLiveTheatre('actions');
  const { trackUi } = useLiveTheatre('gates');
  const adIsPlaying = useIsAdPlaying();
  const store = useTheatreStoreApi();
  const latest = useLatestRef({
    channel,
    dvrVodId,
    controls,
    rotation,
    clipping,
    actions,
    trackUi,
    gapSeconds: useDvrGapSeconds(),
    track: useTrack(),
    isPlaying: useTheatreSelector((state) => state.isPlaying),
    isMuted: useTheatreSelector((state) => state.isMuted),
    getPictureAge: useLivePictureAge(channel?.stream?.createdAt),
  });
  const isDvrActive = useTheatreSelector((state) => state.dvrContent !== null);

  const [handlers] = useState(() => {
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
      const { track, channel } = latest.current;
      const { dvrPosition, dvrDuration } = dvrWindowOf(theatre, streamAge());
      const context = {
        track,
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
      const { dvrContent, playbackDuration } = theatre;
      // A phone whose script is late delivers several taps in one task, before the player seeks. Each counts on from the last.
      if (next && dvrSeeksLoadedArchive(dvrContent, next, playbackDuration))
        theatre.setPlaybackProgress({ position: next.offsetSeconds, duration: playbackDuration });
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
      const { controls, trackUi, gapSeconds, getPictureAge } = latest.current;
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
          streamAge: getPictureAge(),
          gapSeconds,
        }),
      );
    }

    return {
      onDvrSkip,
      onDvrSeek,
      onReturnToLive: own(() => {
        goTo(null);
        store.getState().setIsPlaying(true);
      }),
      onPlayPause: own(() => store.getState().setIsPlaying(!latest.current.isPlaying)),
      onMuteToggle: own(() => store.getState().setIsMuted(!latest.current.isMuted)),
      onSettings: own(() => store.getState().setSettingsOpen(true)),
      onShare: own(() => latest.current.actions.shareChannel()),
      onMore: own(() => store.getState().setMoreMenuOpen(true)),
      onViewers: own(() => latest.current.actions.openViewerList()),
      onClips: own(() => latest.current.clipping.handleCreateClip()),
      onRotate: own(() => latest.current.rotation.rotate()),
      onBack: () => latest.current.actions.minimizeTheatre(),
    };
  });

  const isDvrAvailable = dvrVodId !== null;
  const clipsDimmed = clipping.isRefused;
  const dvrSkip = useMemo<DvrSkip | undefined>(() => {
    if (dvrVodId === null || adIsPlaying) return undefined;
    return {
      key: dvrVodId,
      canSkip: (direction) => direction === 'back' || store.getState().dvrContent !== null,
      skip(direction, steps) {
        // An ad can begin between a double tap and its skip.
        if (!isAdPlaying()) handlers.onDvrSkip(dvrVodId, direction, steps);
      },
    };
  }, [dvrVodId, adIsPlaying, store, handlers]);

  return useMemo(
    () => ({ ...handlers, isDvrAvailable, isDvrActive, dvrSkip, clipsDimmed }),
    [handlers, isDvrAvailable, isDvrActive, dvrSkip, clipsDimmed],
  );
}

const TransportContext = createContext<TheatreTransportControls | null>(null);

/** Keeps the playback actions of one theatre, so that its seeks belong to one rewind session on any stage. */
export const TheatreTransportProvider = ({ children }: { children?: ReactNode }) => (
  <TransportContext value={useTransport()}>{children}</TransportContext>
);

/** The viewer's playback actions. The functions are stable. */
export function useTheatreTransportControls(): TheatreTransportControls {
  const transport = useContext(TransportContext);
  if (!transport)
    throw new Error('useTheatreTransportControls must be used within a TheatreTransportProvider');
  return transport;
}
