/*
 * Turns the state of the player and of its ads into the one flat record that an extension
 * receives. The hook gathers the facts from the theatre's store and the ad controller, and a pure
 * function then decides which of them count in the current mode. Facts that don't apply become
 * zero, false or an empty string, so the record has the same fields in each mode.
 */
import { useState } from 'react';
import { useControllerState } from '#app/platform';
import { adState } from '#app/player';
import { type Size, useMaybeTheatreSelector } from '#app/theatre-session';

export interface ExtensionPlayback {
  mode: 'video' | 'audio' | 'chat-only' | 'remote';
  adPlaying: boolean;
}

/** The playback state that an extension gets on a screen without a player. */
export const NO_PLAYER_PLAYBACK: ExtensionPlayback = { mode: 'chat-only', adPlaying: false };

/** What an extension is told about the player. */
export interface ExtensionPlaybackContext {
  playbackMode: ExtensionPlayback['mode'];
  bitrate: number;
  bufferSize: number;
  hlsLatencyBroadcaster: number;
  videoResolution: string;
  displayResolution: string;
  isPaused: boolean;
  isVideoAdShowing: boolean;
}

interface PlaybackFacts {
  playback: ExtensionPlayback;
  stats: Partial<Size & { videoBitrate: number; bufferSize: number; latency: number }> | null;
  displaySize: Size | null;
  isPaused: boolean;
  adPaused?: boolean;
}

/**
 * Remote playback is tested first, so it wins over chat-only. An unknown player mode counts as
 * video.
 */
export function extensionPlaybackMode(playerMode: string, isRemote: boolean): ExtensionPlayback['mode'] {
  if (playerMode === 'casting' || isRemote) return 'remote';
  if (playerMode === 'chat-only') return 'chat-only';
  return playerMode === 'audio-only' ? 'audio' : 'video';
}

/**
 * A size of 1279.6 by 720 gives `1280x720`. A missing or zero side gives an empty string rather
 * than `0x720`.
 */
function resolutionOf(size: Partial<Size> | null): string {
  const { width = 0, height = 0 } = size ?? {};
  return width > 0 && height > 0 ? `${Math.round(width)}x${Math.round(height)}` : '';
}

export function buildExtensionPlaybackContext(facts: PlaybackFacts): ExtensionPlaybackContext {
  const { mode, adPlaying } = facts.playback;
  // The statistics describe the stream in the local player, so they are withheld during an ad and
  // where that player shows nothing. Without them both resolutions are empty as well, even if a
  // display size is known.
  const stats = mode === 'chat-only' || mode === 'remote' || adPlaying ? null : facts.stats;
  return {
    playbackMode: mode,
    bitrate: stats?.videoBitrate ?? 0,
    bufferSize: stats?.bufferSize ?? 0,
    hlsLatencyBroadcaster: stats?.latency ?? 0,
    videoResolution: resolutionOf(stats),
    displayResolution: resolutionOf(stats && facts.displaySize),
    isPaused: adPlaying ? (facts.adPaused ?? false) : mode !== 'chat-only' && facts.isPaused,
    isVideoAdShowing: adPlaying,
  };
}

/** Re-renders its caller with each report of the player's statistics, unless `detached`. */
export function useExtensionPlaybackContext(
  playback: ExtensionPlayback,
  detached: boolean,
  ads: Pick<typeof adState, 'getState' | 'subscribe'> = adState,
): ExtensionPlaybackContext {
  const stats = useMaybeTheatreSelector((state) => (detached ? null : state.videoStats), null);
  const displaySize = useMaybeTheatreSelector((state) => (detached ? null : state.videoDisplaySize), null);
  const isPaused = useMaybeTheatreSelector((state) => !detached && state.playbackState === 'paused', false);
  const adPaused = useControllerState(
    ads,
    () => !detached && ads.getState().playing && ads.getState().paused,
  );
  // Statistics from before the view appeared may be long out of date.
  const [staleStats] = useState(stats);
  // `staleStats` keeps the object from the first render, and the comparison is by identity: the
  // next report, being another object, ends the suppression.
  return buildExtensionPlaybackContext({
    playback,
    stats: stats === staleStats ? null : stats,
    displaySize,
    isPaused,
    adPaused,
  });
}
