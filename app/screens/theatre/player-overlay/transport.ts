import { useMemo, useState } from 'react';
import { useLatestRef } from '#app/platform';
import { useTheatreSelector, useTheatreStoreApi } from '#app/theatre-session';
import type { TheatreControlsProps } from '../contracts';
import { useDvrGapSeconds } from '../dvr';
import type { DvrSkip } from './double-tap-seek';
import { dvrSkipTarget, type SkipDirection } from './dvr-skip';
import { streamAgeSeconds } from './uptime';

export interface TheatreTransportControls {
  /** The broadcast has an archive to rewind into. */
  isDvrAvailable: boolean;
  /** The viewer is behind live. */
  isDvrActive: boolean;
  /** For the surfaces that skip; none where there is nothing to rewind. */
  dvrSkip: DvrSkip | undefined;
  onDvrSkip(vodId: string, direction: SkipDirection, steps: number): void;
  onReturnToLive(): void;
  onPlayPause(): void;
  onMuteToggle(): void;
  onSettings(): void;
  onShare(): void;
  onRotate(): void;
  onBack(): void;
}

type TransportInput = Pick<
  TheatreControlsProps,
  | 'channel'
  | 'controls'
  | 'dvrVodId'
  | 'dvrFlagEnabled'
  | 'adIsPlaying'
  | 'rotation'
  | 'trackUi'
  | 'onOpenShare'
  | 'minimizeTheatre'
>;

/** The viewer's playback actions, for any stage. The functions are stable. */
export function useTheatreTransportControls(input: TransportInput): TheatreTransportControls {
  const { dvrVodId, dvrFlagEnabled, adIsPlaying } = input;
  const store = useTheatreStoreApi();
  const latest = useLatestRef({ ...input, gapSeconds: useDvrGapSeconds() });
  const isDvrActive = useTheatreSelector((state) => state.dvrContent !== null);

  const [actions] = useState(() => {
    /** Wraps a viewer's action, so that it keeps the controls up. */
    const own = (act: () => void) => () => {
      latest.current.controls.registerInteraction();
      act();
    };

    function onDvrSkip(vodId: string, direction: SkipDirection, steps: number): void {
      const { controls, trackUi, channel, gapSeconds } = latest.current;
      const { dvrContent, setDvrContent, playbackPosition, playbackDuration } = store.getState();
      if (!dvrContent && direction === 'forward') return;
      if (controls.visible) controls.registerInteraction();
      const itemName = direction === 'back' ? 'seek_back_button' : 'seek_forward_button';
      trackUi({ interaction: 'tap', subScreen: 'video_player', itemName });
      setDvrContent(
        dvrSkipTarget(direction, steps, {
          vodId,
          dvrContent,
          position: playbackPosition,
          duration: playbackDuration,
          streamAge: streamAgeSeconds(channel?.stream?.createdAt),
          gapSeconds,
        }),
      );
    }

    return {
      onDvrSkip,
      onReturnToLive: own(() => store.getState().setDvrContent(null)),
      onPlayPause: own(() => store.getState().setIsPlaying(!store.getState().isPlaying)),
      onMuteToggle: own(() => store.getState().setIsMuted(!store.getState().isMuted)),
      onSettings: own(() => store.getState().setSettingsOpen(true)),
      onShare: own(() => latest.current.onOpenShare()),
      onRotate: own(() => latest.current.rotation.rotate()),
      onBack: () => latest.current.minimizeTheatre(),
    };
  });

  const isDvrAvailable = dvrVodId !== null && dvrFlagEnabled;
  const dvrSkip = useMemo<DvrSkip | undefined>(() => {
    if (dvrVodId === null || !dvrFlagEnabled || adIsPlaying) return undefined;
    return {
      key: dvrVodId,
      canSkip: (direction) => direction === 'back' || store.getState().dvrContent !== null,
      skip: (direction, steps) => actions.onDvrSkip(dvrVodId, direction, steps),
    };
  }, [dvrVodId, dvrFlagEnabled, adIsPlaying, store, actions]);

  return useMemo(
    () => ({ ...actions, isDvrAvailable, isDvrActive, dvrSkip }),
    [actions, isDvrAvailable, isDvrActive, dvrSkip],
  );
}
