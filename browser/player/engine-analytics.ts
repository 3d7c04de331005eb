/*
 * Turns the state changes and progress ticks of one load into analytics events. Both paths share a
 * clock: while the video plays, `settle` adds the time since its last call to `watchedMs`, and
 * each full minute there is reported as an event.
 */
import type { NativeAnalyticsEvent, PlaybackState } from '#app/player';

const MINUTE_MS = 60_000;

/** Simulates the video engine's analytics of one load: views, watched minutes and stalls. */
export function createEngineAnalytics({
  playSessionId,
  isReload,
  sample,
  send,
}: {
  playSessionId: string;
  isReload: boolean;
  /** The properties of every event. */
  sample(): Record<string, unknown>;
  send(event: NativeAnalyticsEvent): void;
}) {
  let playingSince: number | null = null;
  let watchedMs = 0;

  function track(name: string, properties: Record<string, unknown> = {}): void {
    send({
      name,
      properties: { ...sample(), play_session_id: playSessionId, ...properties },
      playSessionId,
      occurredAtMs: Date.now(),
      nativeKavelEnabled: false,
      ...(isReload && { playSessionOrigin: 'reload' }),
    });
  }

  /** Watched time so far, without the minutes that were reported. */
  function settle(): void {
    const now = Date.now();
    if (playingSince !== null) watchedMs += now - playingSince;
    playingSince = now;
  }

  return {
    track,
    onState(before: PlaybackState | null, next: PlaybackState): void {
      // Comes first so that the time up to a pause or stall still counts. It also restarts the
      // clock, which the next line stops unless the video plays.
      settle();
      if (next !== 'playing') playingSince = null;
      if (next === 'buffering') track('buffer-empty');
      if (before === 'buffering' && next === 'playing') track('buffer-refill');
    },
    onProgress(): void {
      if (playingSince === null) return;
      settle();
      if (watchedMs < MINUTE_MS) return;
      // Keeps the remainder: at 60,200 ms, 200 ms count towards the next minute.
      watchedMs -= MINUTE_MS;
      track('minute-watched');
    },
  };
}
