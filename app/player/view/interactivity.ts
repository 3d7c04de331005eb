import { useCallback, useEffect, useMemo, useRef, useState } from 'react';
import { clock, useLatestRef } from '#app/platform';
import type { PlaybackState } from './native-view';
import type { PlaybackError } from './video-player';

export const DEFAULT_INTERACTIVITY_TIMEOUT_MS = 15_000;

/** Error reasons after which nothing will play, however long the viewer waits. */
const FINAL_REASONS = new Set(['offline', 'sub_only', 'geo_blocked', 'unauthorized']);

/**
 * Detects when a player has settled: it plays, shows an ad, or it is clear that nothing will play. Spread the handlers
 * onto the player. A screen never waits longer than the timeout.
 */
export function usePlayerInteractivity({
  active = true,
  timeoutMs = DEFAULT_INTERACTIVITY_TIMEOUT_MS,
  onSettle,
}: {
  active?: boolean;
  timeoutMs?: number;
  onSettle?(): void;
} = {}) {
  const [settled, setSettled] = useState(false);
  const hasSettled = useRef(false);
  const latestOnSettle = useLatestRef(onSettle);

  const settle = useCallback(() => {
    if (hasSettled.current) return;
    hasSettled.current = true;
    latestOnSettle.current?.();
    setSettled(true);
  }, [latestOnSettle]);

  useEffect(() => {
    if (settled) return;
    if (!active) return settle();
    const timer = clock().setTimeout(settle, timeoutMs);
    return () => clock().clearTimeout(timer);
  }, [active, timeoutMs, settled, settle]);

  const playerHandlers = useMemo(
    () => ({
      onPlaying: settle,
      onProgress: settle,
      onStreamOffline: settle,
      onAdStarted: settle,
      onPlaybackStateChanged(state: PlaybackState) {
        if (state === 'idle' || state === 'ended') settle();
      },
      onPlaybackError({ willRetry, reason }: PlaybackError) {
        if (!willRetry && FINAL_REASONS.has(reason)) settle();
      },
    }),
    [settle],
  );
  return { settled, playerHandlers };
}
