import { useEffect, useState } from 'react';
import { androidBackgroundAudio } from '#app/host';
import { clock, lifecycle, type ReportError, useFlagBoolean, useLatestRef } from '#app/platform';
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

const IDENTITY_WAIT_MS = 3000;

/** Whether chat may begin: it joins under the viewer's name, which may take a moment to be known. */
export function useChatIdentityGate({
  isLive,
  isLoggedIn,
  login,
}: {
  isLive: boolean;
  isLoggedIn: boolean;
  login: string | null | undefined;
}): boolean {
  const [hasWaited, setHasWaited] = useState(false);
  const isWaiting = isLive && isLoggedIn && !login && !hasWaited;
  useEffect(() => {
    if (!isWaiting) return;
    const timer = clock().setTimeout(() => setHasWaited(true), IDENTITY_WAIT_MS);
    return () => clock().clearTimeout(timer);
  }, [isWaiting]);
  return isLive && !isWaiting;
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
