import { useCallback, useLayoutEffect } from 'react';
import { type DvrContent, type TheatreStore, useTheatreStoreApi } from '#app/theatre-session';
import type { GateKind } from '../contracts';

/** What keeps the video from playing, whatever the viewer wants. */
export interface PlaybackGateFacts {
  /** Whether the gate data has loaded, including the viewer's stored answers. */
  gateDataResolved: boolean;
  activeGate: GateKind | null;
  ageGateShouldGate: boolean;
  isSubOnlyPreviewExpired: boolean;
  hostPausedPlayback: boolean;
  hasBlockingPlayerError: boolean;
}

export const isTheatrePlaybackGated = (facts: PlaybackGateFacts): boolean =>
  !facts.gateDataResolved ||
  facts.activeGate !== null ||
  facts.ageGateShouldGate ||
  facts.isSubOnlyPreviewExpired ||
  facts.hostPausedPlayback ||
  facts.hasBlockingPlayerError;

/** Resets the playback state when the channel changes. */
export function useResetPlaybackStateOnChannelSwitch(channelKey: string): void {
  const store = useTheatreStoreApi();
  // biome-ignore lint/correctness/useExhaustiveDependencies: a new channel resets the state
  useLayoutEffect(() => {
    const theatre = store.getState();
    if (theatre.playbackState === 'error') theatre.setPlaybackState('idle');
    if (theatre.playerError) theatre.setPlayerError(null);
    theatre.setDvrContent(null);
    if (theatre.dvrStreamEndHandoff !== 'none') theatre.resetDvrStreamEndHandoff();
    if (theatre.captionCue) theatre.setCaptionCue(null);
    if (theatre.captionsAvailable) theatre.setCaptionsAvailable(false);
    if (theatre.qualities) theatre.setQualities(null);
    if (theatre.videoStats) theatre.setVideoStats(null);
    if (theatre.playbackPosition || theatre.playbackDuration) {
      theatre.setPlaybackProgress({ position: 0, duration: 0 });
    }
  }, [store, channelKey]);
}

/** Keeps `videoFirstFrame` in sync with the screen. Returns the player's first-frame handler. */
export function useVideoFirstFrameLatch(
  store: TheatreStore,
  contentKey: string,
  dvrContent: DvrContent | null,
): () => void {
  const { vodId, offsetSeconds } = dvrContent ?? {};
  // biome-ignore lint/correctness/useExhaustiveDependencies: each of these brings a new first frame
  useLayoutEffect(() => {
    if (store.getState().videoFirstFrame) store.getState().setVideoFirstFrame(false);
  }, [store, contentKey, vodId, offsetSeconds]);
  return useCallback(() => store.getState().setVideoFirstFrame(true), [store]);
}
