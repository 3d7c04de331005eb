import { useEffect, useRef } from 'react';
import { hostAppStartFiveMinutePlay } from '#app/host';
import { clock } from '#app/platform';

export const FIVE_MINUTE_PLAY_MS = 300_000;

/** Adds up the time spent `active`, and notifies the host once when it reaches five minutes. */
export function AppStartFiveMinutePlayManager({ active }: { active: boolean }): null {
  const playedMs = useRef(0);
  const isRecorded = useRef(false);
  useEffect(() => {
    if (!active || isRecorded.current) return;
    const startedAt = clock().now();
    const record = () => {
      isRecorded.current = true;
      hostAppStartFiveMinutePlay.recordFiveMinutePlay();
    };
    const timer = clock().setTimeout(record, Math.max(0, FIVE_MINUTE_PLAY_MS - playedMs.current));
    return () => {
      clock().clearTimeout(timer);
      playedMs.current += clock().now() - startedAt;
    };
  }, [active]);
  return null;
}
