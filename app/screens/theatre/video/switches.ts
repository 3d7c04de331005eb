import { useEffect, useState } from 'react';
import { androidBackgroundAudio } from '#app/host';
import { lifecycle, type ReportError, useFlagBoolean, useLatestRef } from '#app/platform';
import {
  castController as appCastController,
  isCastBlockedFormat,
  type StreamFormat,
  sourceGroupsForStream,
} from '#app/player';

export const FORCE_LOW_LATENCY_FLAG = 'ios_force_low_latency_player';

/** Records exposure to an experiment that has no effect on this platform. */
export function useForceLowLatency(): boolean {
  useFlagBoolean(FORCE_LOW_LATENCY_FLAG, false);
  return false;
}

/** Whether casting is blocked for this stream, and how to return from a cast if so. */
export function resolveCorvaleCastBlock({
  stream,
  reportError,
  castController = appCastController,
}: {
  stream: StreamFormat | null | undefined;
  reportError: ReportError;
  castController?: { stopCasting(): Promise<void> };
}) {
  const castBlocked = isCastBlockedFormat(sourceGroupsForStream(stream));
  return {
    castBlocked,
    canTargetReceiver: !castBlocked && Boolean(stream),
    async stopCastingForBlockedStream(): Promise<void> {
      try {
        await castController.stopCasting();
      } catch (error) {
        reportError(error, { level: 'warning', tags: { vx_error_type: 'cast', vx_surface: 'theatre' } });
      }
    },
  };
}

/** Runs `recheck` when the viewer returns to the app, unless they are watching past content. */
export function useRecheckOnReturn(options: { isRewound: boolean; recheck(): void }): void {
  const latest = useLatestRef(options);
  useEffect(() => {
    let wasAway = false;
    const subscription = lifecycle().subscribe((state) => {
      if (state === 'background') wasAway = true;
      if (state !== 'active' || !wasAway) return;
      wasAway = false;
      if (!latest.current.isRewound) latest.current.recheck();
    });
    return () => subscription.remove();
  }, [latest]);
}

/** Whether the host plays the theatre's sound while the app is in the background. */
export function useBackgroundAudioActive(): boolean {
  const [isActive, setActive] = useState(false);
  useEffect(() => {
    const subscription = androidBackgroundAudio.subscribeBgaActive((next) => setActive(Boolean(next)));
    return () => subscription.remove();
  }, []);
  return isActive;
}
